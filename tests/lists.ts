import { expect } from "vitest";
import { done } from "~/core/outcome";
import { type ListSource, PagedList } from "~/core/paged-list";

/** Everything that a list holds, loaded page by page. */
export async function allOf<Item>(source: ListSource<Item>): Promise<readonly Item[]> {
  const list = new PagedList(source);
  expect(await list.refresh()).toEqual(done);
  while (list.state.value.hasMore) expect(await list.loadMore()).toEqual(done);
  return list.state.value.items;
}

/** The same by the keys of its items. */
export const keysOf = async <Item>(source: ListSource<Item>): Promise<string[]> =>
  (await allOf(source)).map(source.keyOf);
