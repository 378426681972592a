import { isTooLong, longestVideo } from "~/features/editor/longest-video";
import type { Span } from "~/media/composition";

/** A rest that nobody would watch. */
const shortestRest = 2;

/** A long part of a video in pieces of a minute, the last one with what is left. */
export function pieces([from, to]: Span): readonly Span[] {
  if (!isTooLong(to - from)) return [[from, to]];
  const minutes = Math.floor((to - from) / longestVideo);
  const hasRest = to - from - minutes * longestVideo >= shortestRest;
  return Array.from({ length: minutes + Number(hasRest) }, (_, index): Span => {
    const start = from + index * longestVideo;
    return [start, Math.min(to, start + longestVideo)];
  });
}
