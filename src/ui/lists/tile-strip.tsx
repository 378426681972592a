import IconRefresh from "@tabler/icons-react/icons/IconRefresh";
import { type MouseEvent, type ReactNode, useEffect, useRef } from "react";
import type { PagedList } from "~/core/paged-list";
import { failureText } from "~/core/toast";
import { onReconnected } from "~/platform/device";
import { IconButton } from "../buttons/icon-button";
import { useLongPress } from "../hooks/use-long-press";
import { useNotifier } from "../hooks/use-notifier";
import { Skeleton } from "../loading/skeleton";
import { text } from "../texts";
import styles from "./tile-strip.module.css";
import { useFurtherPages } from "./use-further-pages";

interface TileStripProps<Item> {
  /** What the tiles are, for those who don't see them. */
  label: string;
  list: PagedList<Item>;
  /** Stands before the list's own. */
  first?: ReactNode;
  tile: (item: Item) => ReactNode;
}

/** Things to choose from, side by side, which come page by page. */
export function TileStrip<Item>({ label, list, first, tile }: TileStripProps<Item>) {
  const { items, isLoaded, hasMore, busy, failure } = useNotifier(list.state);
  useEffect(() => {
    list.start();
    return onReconnected(() => list.start());
  }, [list]);
  const end = useRef<HTMLElement>(null);
  useFurtherPages(list, end);
  const retry = () => void (isLoaded ? list.loadMore() : list.refresh());
  return (
    <div className={styles.strip} role="toolbar" aria-label={label}>
      {first}
      {items.map(tile)}
      <i ref={end} className={styles.end} />
      {!first && isLoaded && !hasMore && items.length === 0 && (
        <div className={styles.notice}>
          <p>{text("Nothing here yet")}</p>
        </div>
      )}
      {busy &&
        Array.from({ length: isLoaded ? 1 : 6 }, (_, index) => (
          <span key={index} className={styles.loading}>
            <Skeleton width={64} height={64} radius={14} />
          </span>
        ))}
      {failure && (
        <div className={styles.notice}>
          <p>{failureText(failure)}</p>
          <IconButton name={text("Load more")} onClick={retry}>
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
  /** For what lasts as long as a finger rests on the tile. */
  onHold?: () => void;
  onLetGo?: () => void;
  /** The tile's picture. */
  children: ReactNode;
}

export function Tile({ name, isChosen, onTap, onHold, onLetGo, children }: TileProps) {
  const button = useRef<HTMLButtonElement>(null);
  const isHeld = useRef(false);
  const hold = () => {
    isHeld.current = true;
    onHold?.();
  };
  const letGo = () => {
    isHeld.current = false;
    onLetGo?.();
  };
  /** Who can't hold it begins with one press and ends with the next. */
  const press = ({ detail }: MouseEvent) => {
    if (!onHold || detail > 0 || (isChosen && !isHeld.current)) onTap();
    else if (isHeld.current) letGo();
    else hold();
  };
  const longPress = useLongPress(hold, { afterMs: 250, onEnd: letGo });
  // What is chosen when the strip opens may stand further on.
  useEffect(() => {
    if (isChosen) button.current!.scrollIntoView({ inline: "center", block: "nearest" });
  }, []);
  // It doesn't scroll away under the finger.
  useEffect(() => {
    const element = button.current!;
    const stay = (event: TouchEvent) => isHeld.current && event.preventDefault();
    element.addEventListener("touchmove", stay, { passive: false });
    return () => element.removeEventListener("touchmove", stay);
  }, []);
  return (
    <button
      ref={button}
      type="button"
      className={styles.tile}
      aria-pressed={isChosen}
      onClick={press}
      {...(onHold && longPress)}
    >
      <span>{children}</span>
      <span>{name}</span>
    </button>
  );
}
