/** One or two letters that stand for themselves. Most texts need no more than this look at them. */
const plain = /^[\x20-\x7e\u0620-\u064a\u0671-\u06d3]{1,2}$/;

let segmenter: Intl.Segmenter | undefined;

/** The rules for all other texts take a while to load. */
function segments(text: string): Intl.Segments {
  segmenter ??= new Intl.Segmenter();
  return segmenter.segment(text);
}

/** The first character as a reader counts them: an emoji family is one. */
export function firstCharacter(text: string): string {
  if (plain.test(text.slice(0, 2))) return text.slice(0, 1);
  for (const { segment } of segments(text)) return segment;
  return "";
}

export const lastCharacter = (text: string): string =>
  text && segments(text).containing(text.length - 1)!.segment;

/** How many characters it has, as a reader counts them. */
export const characterCount = (text: string): number => [...segments(text)].length;

/** So many characters of its beginning, as a reader counts them. */
export const firstCharacters = (text: string, count: number): string =>
  Array.from(segments(text), ({ segment }) => segment)
    .slice(0, count)
    .join("");

/** At most `length` code units of the text, and never a part of a character. */
export function cutAtCharacter(text: string, length: number): string {
  if (text.length <= length) return text;
  const isPlain = length > 0 && plain.test(text.slice(length - 1, length + 1));
  return text.slice(0, isPlain ? length : segments(text).containing(length)!.index);
}
