import { useEffect, useEffectEvent } from "react";
import type { PagedList } from "~/core/paged-list";
import { type ListInsertion, listInserted } from "~/data/posts/list-insertions";

/** Puts what the account adds to a list elsewhere at its top, unless it stands there already. */
export function useInserted<Item>(
  list: PagedList<Item>,
  itemOf: (inserted: ListInsertion) => Item | false,
): void {
  const insert = useEffectEvent((inserted: ListInsertion | null) => {
    const item = inserted && itemOf(inserted);
    if (item) list.add(item);
  });
  useEffect(() => listInserted.listen((inserted) => insert(inserted)), []);
}
