import { captionParts } from "~/core/caption-parts";
import { cutAtCharacter } from "~/core/characters";

/** In code units, as the server counts. */
const longest = 2199;
const most = { tag: 30, mention: 30 };

export type CaptionLimit = "length" | "tag" | "mention";

/** What becomes of a caption as it is typed or pasted into, and the limit that it has met. */
export function limited(before: string, typed: string): { caption: string; limit: CaptionLimit | null } {
  if (typed.length > longest) return { caption: cutAtCharacter(typed, longest), limit: "length" };
  for (const kind of ["tag", "mention"] as const) {
    if (wordsOf(typed, kind).length > most[kind]) return { caption: before, limit: kind };
  }
  return { caption: typed, limit: null };
}

/** The hashtags or names that a caption holds, with their sign. */
export const wordsOf = (caption: string, kind: "tag" | "mention"): readonly string[] =>
  captionParts(caption)
    .filter((part) => part.kind === kind)
    .map(({ text }) => text);

/** The hashtag or name before the caret that is still being typed, with its sign; empty where there is none. */
export const wordAt = (caption: string, caret: number): string =>
  /[#@][^\s()+#@]+$/.exec(caption.slice(0, caret))?.[0] ?? "";

/** Puts a suggestion in the place of what was typed of it. */
export function completed(caption: string, caret: number, suggestion: string) {
  const typed = wordAt(caption, caret);
  const word = `${/^[#@]/.test(suggestion) ? "" : typed.slice(0, 1)}${suggestion} `;
  const start = caption.slice(0, caret - typed.length) + word;
  return { caption: start + caption.slice(caret), caret: start.length };
}
