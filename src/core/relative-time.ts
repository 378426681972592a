import { language } from "./translations";

const units = [
  ["year", 31_557_600],
  ["month", 2_629_800],
  ["week", 604_800],
  ["day", 86_400],
  ["hour", 3_600],
  ["minute", 60],
] as const;

/** How long ago something was, in words of the user's language; what is seconds old was "now". */
export function relativeTime(milliseconds: number, now = Date.now()): string {
  const seconds = (milliseconds - now) / 1000;
  const [unit, length] = units.find(([, length]) => Math.abs(seconds) >= length) ?? [
    "second",
    Number.POSITIVE_INFINITY,
  ];
  const words = new Intl.RelativeTimeFormat(language.value ?? "en", { numeric: "auto" });
  return words.format(Math.trunc(seconds / length), unit);
}
