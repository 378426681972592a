import { captionParts } from "~/core/caption-parts";
import { cutAtCharacter } from "~/core/characters";

/** In code units, as the server counts. */
const longest = 2199;
const most = { tag: 30, mention: 30 };

export type CaptionLimit = "length" | "tag" | "mention";

/** What stands behind the caret, where something was typed or pasted into a text. */
function untouchedEnd(before: string, typed: string): string {
  let length = 0;
  while (length < before.length && before.at(-1 - length) === typed.at(-1 - length)) length++;
  return typed.slice(typed.length - length);
}

/**
 * What becomes of a caption as it is typed or pasted into, and the limit that it has met: what is too much of the new
 * text is cut off at its end, where the caret then stands.
 */
export function limited(before: string, typed: string) {
  const rest = untouchedEnd(before, typed);
  const added = typed.slice(0, typed.length - rest.length);
  let start = cutAtCharacter(added, Math.max(0, longest - rest.length));
  let limit: CaptionLimit | null = start === added ? null : "length";
  for (const kind of ["tag", "mention"] as const) {
    const words = () => captionParts(start + rest).filter((part) => part.kind === kind);
    for (let all = words(); all.length > most[kind]; all = words()) {
      const last = all.findLast((word) => word.start < start.length);
      if (!last) return { caption: before, caret: before.length, limit: kind };
      start = start.slice(0, last.start);
      limit = kind;
    }
  }
  return { caption: start + rest, caret: start.length, limit };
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
