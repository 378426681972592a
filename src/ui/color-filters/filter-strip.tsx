import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { type UIEvent, useEffect } from "react";
import { showFailure } from "~/core/toast";
import { IconButton } from "../buttons/icon-button";
import { Skeleton } from "../loading/skeleton";
import { text } from "../texts";
import { useFileUrl } from "../use-file-url";
import { useNotifier } from "../use-notifier";
import { type FilterClip, filterClips } from "./filter-clips";
import styles from "./filter-strip.module.css";

interface FilterStripProps {
  /** Shows under each filter. */
  picture?: Blob | null;
  /** Their names. */
  chosen: readonly string[];
  /** Told null for the picture without a filter. */
  onChoose: (filter: FilterClip | null) => void;
}

/** Some filters are named after what they are made of. */
const nameOf = (name: string) => name.replace(/_opacity$/, "").replaceAll("_", " ");

/** The colour filters side by side, the picture without one first. */
export function FilterStrip({ picture = null, chosen, onChoose }: FilterStripProps) {
  const { items, isLoaded, busy, failure } = useNotifier(filterClips.state);
  const pictureUrl = useFileUrl(picture);
  useEffect(() => filterClips.start(), []);

  const loadMore = async () => {
    const outcome = await (isLoaded ? filterClips.loadMore() : filterClips.refresh());
    if (!outcome.ok) showFailure(outcome);
  };
  const scroll = ({ currentTarget: strip }: UIEvent) => {
    const left = strip.scrollWidth - strip.clientWidth - strip.scrollLeft;
    if (left < strip.clientWidth && !failure) void loadMore();
  };
  const tile = (name: string, filter: FilterClip | null, isChosen: boolean) => (
    <button
      key={name}
      type="button"
      className={styles.tile}
      aria-pressed={isChosen}
      onClick={() => onChoose(filter)}
    >
      <span>
        {pictureUrl && <img src={pictureUrl} alt="" draggable={false} />}
        {filter && <FilterPicture filter={filter} />}
      </span>
      {name}
    </button>
  );
  return (
    <div className={styles.strip} role="toolbar" aria-label={text("Filters")} onScroll={scroll}>
      {tile(text("Original"), null, chosen.length === 0)}
      {items.map((filter) => tile(nameOf(filter.name), filter, chosen.includes(filter.name)))}
      {busy &&
        Array.from({ length: isLoaded ? 1 : 6 }, (_, index) => (
          <span key={index} className={styles.loading}>
            <Skeleton width={64} height={64} radius={14} />
          </span>
        ))}
      {failure && (
        <IconButton name={text("Load more")} onClick={() => void loadMore()}>
          <IconRefresh size={26} />
        </IconButton>
      )}
    </div>
  );
}

function FilterPicture({ filter }: { filter: FilterClip }) {
  const url = useFileUrl(filter.file);
  return url && <img src={url} alt="" draggable={false} />;
}
