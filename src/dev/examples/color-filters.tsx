/*
 * Keeps the applied filters in state and lets a strip change them: each choice goes through
 * `toggleFilter`, and the strip gets back just the names of what is applied.
 */
import { useState } from "react";
import type { AppliedFilter } from "~/media/draft-item";
import { FilterStrip } from "~/ui/color-filters/filter-strip";
import { toggleFilter } from "~/ui/color-filters/toggle-filter";

export default function ColorFilters() {
  const [applied, setApplied] = useState<readonly AppliedFilter[]>([]);
  return (
    <div data-theme="dark" style={{ background: "#000" }}>
      <FilterStrip
        chosen={applied.map(({ name }) => name)}
        onChoose={(filter) => setApplied(toggleFilter(applied, filter))}
      />
    </div>
  );
}
