/*
 * Runs PagedList against a table of replies instead of a server. Opening a list sets both
 * addresses in the table and waits for the first page; a test then swaps an entry to stage the
 * next answer. The loader reads the table at each call, so a swap counts from the next request on.
 */
import { expect, test } from "vitest";
import { noAnswer, type Outcome, refused, succeeded } from "./outcome";
import { type ListPage, PagedList } from "./paged-list";

const pages: Record<string, Outcome<ListPage<string>>> = {};

async function openList(
  first: Outcome<ListPage<string>> = succeeded({ items: ["a", "b"], more: "second{?x}" }),
) {
  pages.first = first;
  // Naming itself as the next page marks the last one. The first page's "second{?x}" is cut to
  // "second" before it is asked for.
  pages.second = succeeded({ items: ["b", "c"], more: "second" });
  const list = new PagedList({ url: "first", load: async (url) => pages[url]!, keyOf: (item) => item });
  await list.refresh();
  return list;
}

test("pages follow each other without repeating what is there, until one names no other", async () => {
  const list = await openList();
  expect(list.state.value).toMatchObject({ isLoaded: true, items: ["a", "b"], hasMore: true });
  await list.loadMore();
  expect(list.state.value).toMatchObject({ items: ["a", "b", "c"], hasMore: false, busy: null });
});

test("a failed further page or refresh keeps what is shown, and can be asked for again", async () => {
  const list = await openList();
  pages.second = noAnswer;
  // A failure leaves the next address in place, which is why the same call works further down.
  expect(await list.loadMore()).toEqual(noAnswer);
  expect(list.state.value).toMatchObject({ items: ["a", "b"], hasMore: true, failure: noAnswer });
  pages.first = refused(500);
  expect(await list.refresh()).toEqual(refused(500));
  // Unlike a failed further page, a failed refresh of a loaded list leaves no failure in the
  // state, unless it is a 404.
  expect(list.state.value).toMatchObject({ isLoaded: true, items: ["a", "b"], busy: null });
  pages.second = succeeded({ items: ["c"], more: null });
  await list.loadMore();
  expect(list.state.value).toMatchObject({ items: ["a", "b", "c"], hasMore: false, failure: null });
});

test("what happens to the list while a page loads holds: an item taken off, or a new beginning", async () => {
  const list = await openList();
  const more = list.loadMore();
  // Changes made during a request are replayed on its answer: ["b"] is on show by then, ["b", "c"]
  // arrives, and the second "b" is dropped by its key.
  list.change((items) => items.filter((item) => item !== "a"));
  await more;
  expect(list.state.value.items).toEqual(["b", "c"]);
  const refreshed = list.refresh();
  list.change((items) => ["new", ...items.filter((item) => item !== "b")]);
  await refreshed;
  expect(list.state.value.items).toEqual(["new", "a"]);

  pages.second = succeeded({ items: ["late"], more: null });
  const again = await openList();
  // The refresh takes over as the latest request, so the answer to the further page is ignored.
  await Promise.all([again.loadMore(), again.refresh()]);
  expect(again.state.value.items).toEqual(["a", "b"]);
});

test("a first page that doesn't come can be tried again", async () => {
  const list = await openList(refused(404));
  expect(list.state.value).toMatchObject({ isLoaded: false, failure: refused(404) });
  pages.first = succeeded({ items: [], more: null });
  await list.refresh();
  expect(list.state.value).toMatchObject({ isLoaded: true, items: [], hasMore: false, failure: null });
});
