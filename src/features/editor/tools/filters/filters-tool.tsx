import { useState } from "react";
import { type AppliedFilter, withEdits } from "~/media/draft-item";
import { FilterStrip } from "~/ui/color-filters/filter-strip";
import { toggleFilter } from "~/ui/color-filters/toggle-filter";
import { useLeaveQuestion } from "~/ui/navigation/use-leave-question";
import { CreationFrame } from "../../creation-frame";
import { useSmallPicture } from "../../film-strip/use-small-picture";
import { ItemPreview } from "../../item-preview";
import { text } from "../../texts";
import type { ToolProps } from "../../tool";
import styles from "../tools.module.css";

/** Colours all of a picture or video. Those over some seconds of it stay as they are. */
export function FiltersTool({ item, onDone }: ToolProps) {
  const before = item.edits.filters.filter(({ shownIn }) => !shownIn);
  const [filters, setFilters] = useState<readonly AppliedFilter[]>(before);
  const picture = useSmallPicture(item);
  const others = item.edits.filters.filter(({ shownIn }) => shownIn);
  const changed = withEdits(item, { filters: [...filters, ...others] });
  const isChanged = filters.length !== before.length || filters.some((one, index) => one !== before[index]);
  useLeaveQuestion(() => isChanged);
  return (
    <CreationFrame
      title={text("Filters")}
      done={{ name: text("Done"), onClick: () => onDone(isChanged ? changed : undefined) }}
    >
      <div className={styles.stage}>
        <ItemPreview item={changed} />
      </div>
      <div className={styles.strip}>
        <FilterStrip
          picture={picture}
          chosen={filters.map(({ name }) => name)}
          onChoose={(filter) => setFilters(toggleFilter(filters, filter))}
        />
      </div>
    </CreationFrame>
  );
}
