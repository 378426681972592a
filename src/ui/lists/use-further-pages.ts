import { type RefObject, useEffect } from "react";
import type { PagedList } from "~/core/paged-list";
import { useNotifier } from "../hooks/use-notifier";
import { useIsNear } from "./use-is-near";

/** Loads the next page of a list whenever its end will soon be in view. After a failure the reader asks for it. */
export function useFurtherPages<Item>(list: PagedList<Item>, end: RefObject<Element | null>): void {
  const { hasMore, busy, failure } = useNotifier(list.state);
  const isNearEnd = useIsNear(end);
  useEffect(() => {
    if (isNearEnd && hasMore && !busy && !failure) void list.loadMore();
  }, [list, isNearEnd, hasMore, busy, failure]);
}
