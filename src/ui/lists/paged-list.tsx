import { type ReactNode, type RefObject, useEffect, useRef, useState } from "react";
import type { PagedListBloc } from "~/core/paged-list";
import { text } from "~/core/translations";
import { PillButton } from "../buttons/action-buttons";
import { PlaceholderRows } from "../loading/skeleton";
import { Spinner } from "../loading/spinner";
import { RetryNotice } from "../small/notice";
import { useBloc } from "../use-notifier";
import styles from "./lists.module.css";
import { PullToRefresh } from "./pull-to-refresh";
import { VirtualRows } from "./virtual-rows";

interface PagedViewProps<Item> {
  list: PagedListBloc<Item>;
  /** Scrolls with the list, above it. */
  header?: ReactNode;
  /** Stands there until the first page has come. */
  placeholder?: ReactNode;
  /** Stands there when the list holds nothing. */
  empty?: ReactNode;
  children: (items: readonly Item[]) => ReactNode;
}

/** A view of a paged list with a word for each of its states; `children` draws the items. */
export function PagedView<Item>({ list, header, children, ...stand }: PagedViewProps<Item>) {
  const { placeholder = <PlaceholderRows />, empty = text("Empty") } = stand;
  const { type, items, busy, hasMore, moreFailed, round } = useBloc(list);
  const end = useRef<HTMLDivElement>(null);
  const isNearEnd = useIsNear(end);

  useEffect(() => {
    if (isNearEnd && hasMore && !busy && !moreFailed) list.add({ type: "LoadMore" });
  }, [list, isNearEnd, hasMore, busy, moreFailed]);

  // A list that begins anew is shown from its top.
  useEffect(() => void end.current!.closest(`.${styles.scroller}`)!.scrollTo({ top: 0 }), [round]);

  return (
    <PullToRefresh isRefreshing={busy === "refreshing"} onRefresh={() => list.add({ type: "Refresh" })}>
      {header}
      {type === "Loading" && placeholder}
      {type === "Retry" && <RetryNotice onRetry={() => list.add({ type: "Fetch" })} />}
      {type === "Loaded" &&
        (items.length > 0 ? children(items) : <div className={styles.message}>{empty}</div>)}
      <div ref={end} className={styles.end}>
        {busy === "loadingMore" && <Spinner size={28} />}
        {moreFailed && (
          <PillButton onClick={() => list.add({ type: "LoadMore" })}>{text("pull up Load more")}</PillButton>
        )}
      </div>
    </PullToRefresh>
  );
}

interface PagedListProps<Item> extends Omit<PagedViewProps<Item>, "children"> {
  row: (item: Item, index: number) => ReactNode;
}

/** A paged list with one row for each item. */
export const PagedList = <Item,>({ row, ...view }: PagedListProps<Item>) => (
  <PagedView {...view}>
    {(items) => (
      <VirtualRows rows={items} keyOf={view.list.keyOf}>
        {row}
      </VirtualRows>
    )}
  </PagedView>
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
