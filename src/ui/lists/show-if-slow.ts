import type { ListPage, PagedList } from "~/core/paged-list";
import { wait } from "~/core/wait";

const patienceSeconds = 4;

/** Shows what a list held last, where its first page keeps the user waiting. */
export async function showIfSlow<Item>(
  list: PagedList<Item>,
  kept: () => Promise<ListPage<Item> | null>,
): Promise<void> {
  await wait(patienceSeconds);
  const known = list.state.value.isLoaded ? null : await kept();
  if (known) list.show(known);
}
