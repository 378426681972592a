/*
 * Registers the font faces by importing their style sheets, and lists the families with the line
 * heights that suit them. The list gives the font row its order, and the layout of painted texts
 * its line spacing. A family name here must match the one its style sheet declares, or the browser
 * draws with a fallback.
 */
import "@fontsource/aref-ruqaa/400.css";
import "@fontsource/aref-ruqaa/700.css";
import "@fontsource/baloo-bhaijaan-2/400.css";
import "@fontsource/baloo-bhaijaan-2/700.css";
import "@fontsource/changa/400.css";
import "@fontsource/changa/700.css";
import "@fontsource/handjet/400.css";
import "@fontsource/handjet/700.css";
import "@fontsource/lalezar";
import "@fontsource/marhey/400.css";
import "@fontsource/marhey/700.css";
import "@fontsource/noto-naskh-arabic/400.css";
import "@fontsource/noto-naskh-arabic/700.css";
import "@fontsource/noto-nastaliq-urdu/400.css";
import "@fontsource/noto-nastaliq-urdu/700.css";
import "@fontsource/reem-kufi/400.css";
import "@fontsource/reem-kufi/700.css";

/** What texts on pictures are written in. Each holds Persian and Latin letters, and loads when it is first used. */
export const fonts: readonly { family: string; lineHeight: number }[] = [
  { family: "Vazirmatn Variable", lineHeight: 1.5 },
  { family: "Baloo Bhaijaan 2", lineHeight: 1.4 },
  { family: "Lalezar", lineHeight: 1.4 },
  { family: "Marhey", lineHeight: 1.6 },
  { family: "Changa", lineHeight: 1.5 },
  { family: "Noto Nastaliq Urdu", lineHeight: 2.3 },
  { family: "Noto Naskh Arabic", lineHeight: 1.6 },
  { family: "Aref Ruqaa", lineHeight: 1.5 },
  { family: "Reem Kufi", lineHeight: 1.4 },
  { family: "Handjet", lineHeight: 1.2 },
];

export const lineHeightOf = (family: string): number =>
  fonts.find((font) => font.family === family)?.lineHeight ?? 1.5;
