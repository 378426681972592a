import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { type ReactNode, type UIEvent, useEffect, useRef } from "react";
import { failureText, showFailure } from "~/core/toast";
import { filterLayer } from "~/media/item-layers";
import { onReconnected } from "~/platform/device";
import { IconButton } from "../buttons/icon-button";
import { FilePicture } from "../files/file-picture";
import { useLongPress } from "../hooks/use-long-press";
import { useNotifier } from "../hooks/use-notifier";
import { Skeleton } from "../loading/skeleton";
import { LayerView } from "../media/layer-view";
import { text } from "../texts";
import { type FilterClip, filterClips } from "./filter-clips";
import { filterName } from "./filter-name";
import styles from "./filter-strip.module.css";

interface FilterStripProps {
  /** Shows under each filter. */
  picture?: Blob | null;
  /** Their names. */
  chosen: readonly string[];
  /** Told null for the picture without a filter. */
  onChoose: (filter: FilterClip | null) => void;
  /** For filters that last as long as a finger rests on them. */
  onHold?: (filter: FilterClip) => void;
  onLetGo?: () => void;
}

/** The colour filters side by side, the picture without one first. */
export function FilterStrip({ picture = null, chosen, onChoose, onHold, onLetGo }: FilterStripProps) {
  const { items, isLoaded, busy, failure } = useNotifier(filterClips.state);
  const strip = useRef<HTMLDivElement>(null);
  const isHeld = useRef(false);
  useEffect(() => {
    filterClips.start();
    return onReconnected(() => filterClips.start());
  }, []);

  // It doesn't scroll away under a finger that rests on a filter.
  useEffect(() => {
    const element = strip.current!;
    const stay = (event: TouchEvent) => isHeld.current && event.preventDefault();
    element.addEventListener("touchmove", stay, { passive: false });
    return () => element.removeEventListener("touchmove", stay);
  }, []);
  const hold = (filter: FilterClip) => {
    isHeld.current = true;
    onHold?.(filter);
  };
  const letGo = () => {
    isHeld.current = false;
    onLetGo?.();
  };

  const loadMore = async () => {
    const outcome = await (isLoaded ? filterClips.loadMore() : filterClips.refresh());
    if (!outcome.ok) showFailure(outcome);
  };
  const scroll = ({ currentTarget: strip }: UIEvent) => {
    const left = strip.scrollWidth - strip.clientWidth - strip.scrollLeft;
    if (left < strip.clientWidth && !failure) void loadMore();
  };
  return (
    <div ref={strip} className={styles.strip} role="toolbar" aria-label={text("Filters")} onScroll={scroll}>
      <Tile name={text("Original")} isChosen={chosen.length === 0} onTap={() => onChoose(null)}>
        <FilePicture file={picture} />
      </Tile>
      {items.map((filter) => (
        <Tile
          key={filter.name}
          name={filterName(filter.name)}
          isChosen={chosen.includes(filter.name)}
          onTap={() => onChoose(filter)}
          onHold={onHold && (() => hold(filter))}
          onLetGo={letGo}
        >
          <FilePicture file={picture} />
          <LayerView layer={filterLayer(filter.file)} />
        </Tile>
      ))}
      {busy &&
        Array.from({ length: isLoaded ? 1 : 6 }, (_, index) => (
          <span key={index} className={styles.loading}>
            <Skeleton width={64} height={64} radius={14} />
          </span>
        ))}
      {failure && (
        <div className={styles.failure}>
          {!isLoaded && <p>{failureText(failure)}</p>}
          <IconButton name={text("Load more")} onClick={() => void loadMore()}>
            <IconRefresh size={26} />
          </IconButton>
        </div>
      )}
    </div>
  );
}

interface TileProps {
  name: string;
  isChosen: boolean;
  onTap: () => void;
  onHold?: () => void;
  onLetGo?: () => void;
  children: ReactNode;
}

function Tile({ name, isChosen, onTap, onHold, onLetGo, children }: TileProps) {
  const longPress = useLongPress(() => onHold?.(), { afterMs: 250, onEnd: onLetGo });
  return (
    <button
      type="button"
      className={styles.tile}
      aria-pressed={isChosen}
      onClick={onTap}
      {...(onHold && longPress)}
    >
      <span>{children}</span>
      {name}
    </button>
  );
}
