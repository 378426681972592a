import { isPersian } from "~/core/translations";

/** The server names filters in English only. */
const persian: Readonly<Record<string, string>> = {
  caspian: "خزر",
  dusk: "غروب",
  forest: "جنگل",
  frost: "یخبندان",
  leak: "نشت نور",
  neon: "نئون",
  night: "شب",
  rose: "گل سرخ",
  saffron: "زعفران",
  sepia: "قهوه‌ای",
  snow: "برف",
  vignette: "سایهٔ کنار",
};

/** What the user reads under a filter. Some are named after what they are made of. */
export function filterName(name: string): string {
  const plain = name.replace(/_opacity$/, "").replaceAll("_", " ");
  return (isPersian() && persian[plain.toLowerCase()]) || plain;
}
