import type { AppliedFilter } from "~/media/draft-item";
import type { FilterClip } from "./filter-clips";

/** A second tap takes a filter off again; the picture without one takes them all off. */
export function toggleFilter(
  applied: readonly AppliedFilter[],
  filter: FilterClip | null,
): readonly AppliedFilter[] {
  if (!filter) return [];
  const others = applied.filter(({ name }) => name !== filter.name);
  return others.length < applied.length ? others : [...applied, { ...filter, shownIn: null }];
}
