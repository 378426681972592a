/** Code units between which a first letter is written from right to left. */
const rightToLeft = [
  [0x0600, 0x06ff],
  [0x0750, 0x077f],
  [0x07c0, 0x07ea],
  [0x0840, 0x085b],
  [0x08a0, 0x08b4],
  [0x08e3, 0x08ff],
  [0xfb50, 0xfbb1],
  [0xfbd3, 0xfd3d],
  [0xfd50, 0xfd8f],
  [0xfd92, 0xfdc7],
  [0xfdf0, 0xfdfc],
  [0xfe70, 0xfe74],
  [0xfe76, 0xfefc],
] as const;

/** The direction of what somebody has typed: that of its first letter. */
export function textDirection(text: string): "rtl" | "ltr" {
  const first = text.trim().charCodeAt(0);
  return rightToLeft.some(([from, to]) => first > from && first < to) ? "rtl" : "ltr";
}

/** The direction of a caption or comment. Signs and emoji before the first word say nothing. */
export const captionDirection = (text: string): "rtl" | "ltr" =>
  textDirection(text.replace(/^[^\p{L}\p{N}_]+/u, ""));

/** What somebody said, to stand within a sentence: its signs keep their places, also where it is in the other script. */
export const quoted = (said: string): string => `\u2068${said}\u2069`;

const rightToLeftScript =
  /[\p{Script=Arabic}\p{Script=Hebrew}\p{Script=Syriac}\p{Script=Thaana}\p{Script=Nko}]/u;

/** The direction in which a text of several words reads, whatever name or brand it begins with. */
export function wordsDirection(text: string): "rtl" | "ltr" {
  const words = text.split(/\s+/).filter((word) => !/^https?:\/\//.test(word));
  const firstLetters = words.flatMap((word) => word.match(/\p{L}/u) ?? []);
  const rightToLeft = firstLetters.filter((letter) => rightToLeftScript.test(letter));
  return rightToLeft.length > 0.4 * firstLetters.length ? "rtl" : "ltr";
}
