import { type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import type { PagedList } from "~/core/paged-list";
import { showFailure } from "~/core/toast";
import { PillButton } from "../buttons/action-buttons";
import { PlaceholderRows } from "../loading/skeleton";
import { Spinner } from "../loading/spinner";
import { FailureNotice } from "../small/notice";
import { text } from "../texts";
import { useNotifier } from "../use-notifier";
import styles from "./lists.module.css";
import { PullToRefresh } from "./pull-to-refresh";
import { VirtualRows } from "./virtual-rows";

interface ListViewProps<Item> {
  list: PagedList<Item>;
  /** Scrolls with the list, above it. */
  header?: ReactNode;
  /** Stands there until the first page has come. */
  placeholder?: ReactNode;
  /** Stands there when the list holds nothing. */
  empty?: ReactNode;
  children: (items: readonly Item[]) => ReactNode;
}

/** A view of a paged list with a word for each of its states; `children` draws the items. */
export function ListView<Item>({ list, header, children, ...stand }: ListViewProps<Item>) {
  const { placeholder = <PlaceholderRows />, empty = text("Nothing here yet") } = stand;
  const { items, isLoaded, busy, hasMore, failure, round } = useNotifier(list.state);
  const end = useRef<HTMLDivElement>(null);
  const isNearEnd = useIsNear(end);

  useEffect(() => {
    if (isNearEnd && hasMore && !busy && !failure) void list.loadMore();
  }, [list, isNearEnd, hasMore, busy, failure]);

  // A list that begins anew is shown from its top.
  useEffect(() => void end.current!.closest(`.${styles.scroller}`)!.scrollTo({ top: 0 }), [round]);

  const refresh = async () => {
    const outcome = await list.refresh();
    if (!outcome.ok && list.state.value.isLoaded) showFailure(outcome);
  };
  return (
    <PullToRefresh isRefreshing={isLoaded && busy === "refreshing"} onRefresh={() => void refresh()}>
      {header}
      {!isLoaded && !failure && placeholder}
      {!isLoaded && failure && <FailureNotice failure={failure} onRetry={() => void refresh()} />}
      {isLoaded && (items.length > 0 ? children(items) : <div className={styles.message}>{empty}</div>)}
      <div ref={end} className={styles.end}>
        {busy === "loadingMore" && <Spinner size={28} />}
        {isLoaded && failure && (
          <PillButton onClick={() => void list.loadMore()}>{text("Load more")}</PillButton>
        )}
      </div>
    </PullToRefresh>
  );
}

interface RowListProps<Item> extends Omit<ListViewProps<Item>, "children"> {
  row: (item: Item, index: number) => ReactNode;
}

/** A paged list with one row for each item. */
export const RowList = <Item,>({ row, ...view }: RowListProps<Item>) => (
  <ListView {...view}>
    {(items) => (
      <VirtualRows rows={items} keyOf={view.list.keyOf}>
        {row}
      </VirtualRows>
    )}
  </ListView>
);

/** The next page is asked for when the end of this one is so near. */
const nearness = 800;

function useIsNear(element: RefObject<Element | null>): boolean {
  const [isNear, setIsNear] = useState(false);
  useEffect(() => {
    const target = element.current!;
    const observer = new IntersectionObserver((entries) => setIsNear(entries.at(-1)!.isIntersecting), {
      root: target.closest(`.${styles.scroller}`),
      rootMargin: `${nearness}px`,
    });
    observer.observe(target);
    return () => observer.disconnect();
  }, [element]);
  return isNear;
}
