const segmenter = new Intl.Segmenter();

/** The first character as a reader counts them: an emoji family is one. */
export function firstCharacter(text: string): string {
  for (const { segment } of segmenter.segment(text)) return segment;
  return "";
}

export const lastCharacter = (text: string): string =>
  text && segmenter.segment(text).containing(text.length - 1)!.segment;

/** At most `length` code units of the text, and never a part of a character. */
export function cutAtCharacter(text: string, length: number): string {
  if (text.length <= length) return text;
  return text.slice(0, segmenter.segment(text).containing(length)!.index);
}
