import type { Span } from "~/media/composition";
import type { AppliedFilter } from "~/media/draft-item";
import type { FilterClip } from "~/ui/color-filters/filter-clips";

/** Closer than this to its end a video counts as over, and a shorter touch as none. */
const short = 0.1;

/** Nothing is left to paint. */
export const isOver = (second: number, end: number): boolean => second > end - short;

/** Adds a filter for the seconds over which a finger rested on it. */
export function painted(
  filters: readonly AppliedFilter[],
  filter: FilterClip,
  [from, to]: Span,
  end: number,
): readonly AppliedFilter[] {
  const until = isOver(to, end) ? end : to;
  return until - from < short ? filters : [...filters, { ...filter, shownIn: [from, until] }];
}
