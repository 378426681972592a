import type { ListPage, PagedList } from "~/core/paged-list";
import { showFailure } from "~/core/toast";
import { onReconnected } from "~/platform/device";

/**
 * Loads a list, and shows meanwhile what it held last. Without a connection that is all there is; the list loads anew as
 * soon as there is one. Gives the function that ends the waiting for it.
 */
export function startWithKept<Item>(
  list: PagedList<Item>,
  kept: () => Promise<ListPage<Item> | null>,
): () => void {
  let stop = () => {};
  const open = async () => {
    const loading = list.refresh();
    const known = await kept();
    if (known) list.show(known);
    const outcome = await loading;
    if (outcome.ok || !list.state.value.isLoaded) return;
    showFailure(outcome);
    stop = onReconnected(() => {
      stop();
      void list.refresh();
    });
  };
  void open();
  return () => stop();
}
