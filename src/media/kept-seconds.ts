import type { Span } from "./composition";
import type { DraftItem } from "./draft-item";

/** The seconds of the file that stay after a trim. */
export const keptSpan = ({ source, edits }: DraftItem): Span => edits.part ?? [0, source.seconds ?? 0];

/** The part of the added sound that is heard. */
export function heardSpan(item: DraftItem): Span | null {
  const { sound } = item.edits;
  if (!sound?.isRecordedTo) return sound?.part ?? null;
  return [sound.part[0] + keptSpan(item)[0], sound.part[1]];
}

/** Those that are seen: a video ends with the sound that was added to it. */
export function seenSpan(item: DraftItem): Span {
  const [first, last] = keptSpan(item);
  const [from, to] = heardSpan(item) ?? [0, last - first];
  return [first, Math.min(last, first + to - from)];
}

/** When something shows in what stays, counted from its beginning. Null where all of it was cut away. */
export function shownInKept(item: DraftItem, shownIn: Span | null): Span | null {
  const [first, last] = keptSpan(item);
  const from = Math.max(first, shownIn?.[0] ?? first);
  const to = Math.min(last, shownIn?.[1] ?? last);
  return from < to ? [from - first, to - first] : null;
}

/** The last pictures of a video often can't be had. */
const endMargin = 0.3;

/** The seconds of the file whose pictures can be the cover. */
export function coverSpan(item: DraftItem): Span {
  const [first, last] = seenSpan(item);
  return [first, Math.max(first, last - endMargin)];
}

/** The second of the file whose picture is the cover; null where the user has chosen a picture. */
export function coverSecond(item: DraftItem): number | null {
  const { cover } = item.edits;
  const [first, last] = coverSpan(item);
  return typeof cover === "number" ? Math.min(Math.max(cover, first), last) : null;
}
