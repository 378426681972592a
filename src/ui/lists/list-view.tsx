import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import type { PagedList } from "~/core/paged-list";
import { showFailure } from "~/core/toast";
import { useNotifier } from "../hooks/use-notifier";
import { FailureNotice } from "../loading/notice";
import { PlaceholderRows } from "../loading/skeleton";
import { Spinner } from "../loading/spinner";
import { text } from "../texts";
import { ListPlaceContext, placeOf } from "./list-place";
import styles from "./lists.module.css";
import { MissingPage } from "./missing-page";
import { PullToRefresh } from "./pull-to-refresh";
import { useFurtherPages } from "./use-further-pages";
import { VirtualRows } from "./virtual-rows";

export interface ListViewProps<Item> {
  list: PagedList<Item>;
  /** What is left of the list to show, where that isn't all of it. */
  shown?: readonly Item[];
  /** Scrolls with the list, above it. */
  header?: ReactNode;
  /** Stands there until the first page has come. */
  placeholder?: ReactNode;
  /** Stands there when the list holds nothing. */
  empty?: ReactNode;
  children: (items: readonly Item[]) => ReactNode;
}

/**
 * A view of a paged list with a word for each of its states; `children` draws the items. A view of another list needs
 * a `key` of its own: each list is found again as it was left.
 */
export function ListView<Item>({ list, shown, header, children, ...stand }: ListViewProps<Item>) {
  const { placeholder = <PlaceholderRows />, empty = text("Nothing here yet") } = stand;
  const { items, isLoaded, busy, hasMore, failure, round } = useNotifier(list.state);
  const all = shown ?? items;
  const end = useRef<HTMLDivElement>(null);
  useFurtherPages(list, end);

  const place = placeOf(list);
  useLayoutEffect(() => {
    const scroller = end.current!.closest(`.${styles.scroller}`)!;
    // A list that begins anew is shown from its top.
    scroller.scrollTop = place.round === round ? place.top : 0;
    place.round = round;
    place.scroller = scroller;
    return () => {
      place.top = scroller.scrollTop;
      place.scroller = undefined;
    };
  }, [place, round]);

  // A list that loads anew by itself stays where it is meanwhile.
  const [isPulled, setPulled] = useState(false);
  const refresh = async () => {
    setPulled(true);
    const outcome = await list.refresh();
    setPulled(false);
    if (!outcome.ok && list.state.value.isLoaded) showFailure(outcome);
  };
  return (
    <PullToRefresh isRefreshing={isLoaded && isPulled} onRefresh={() => void refresh()}>
      {header}
      {!isLoaded && !failure && placeholder}
      {!isLoaded && failure && <FailureNotice failure={failure} onRetry={() => void refresh()} />}
      {isLoaded && all.length > 0 && <ListPlaceContext value={place}>{children(all)}</ListPlaceContext>}
      {isLoaded && all.length === 0 && !hasMore && (
        <div className={styles.message} dir="auto">
          {empty}
        </div>
      )}
      <div ref={end} className={styles.end}>
        {busy === "loadingMore" && <Spinner size={28} />}
        {isLoaded && failure && <MissingPage failure={failure} onRetry={() => void list.loadMore()} />}
      </div>
    </PullToRefresh>
  );
}

interface RowListProps<Item> extends Omit<ListViewProps<Item>, "children"> {
  row: (item: Item, index: number) => ReactNode;
  /** The item that the list is to be read from, as soon as it is there. */
  beginsAt?: Item;
}

/** A paged list with one row for each item. */
export const RowList = <Item,>({ row, beginsAt, ...view }: RowListProps<Item>) => (
  <ListView {...view}>
    {(items) => (
      <VirtualRows rows={items} keyOf={view.list.keyOf} beginsAt={beginsAt}>
        {row}
      </VirtualRows>
    )}
  </ListView>
);
