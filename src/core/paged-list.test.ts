import { expect, test } from "vitest";
import { type ListPage, PagedListBloc } from "./paged-list";

const pages: Record<string, ListPage<string> | null> = {};

function openList(first: ListPage<string> | null = { items: ["a", "b"], more: "second{?pageSize}" }) {
  pages.first = first;
  pages.second = { items: ["b", "c"], more: "second" };
  return new PagedListBloc({ url: "first", load: async (url) => pages[url] ?? null, keyOf: (item) => item });
}

const settled = () => new Promise((resolve) => setTimeout(resolve));

test("pages follow each other without repeating what is there, until one names no other", async () => {
  const list = openList();
  expect(list.state).toMatchObject({ type: "Loading", items: [] });
  await settled();
  expect(list.state).toMatchObject({ type: "Loaded", items: ["a", "b"], hasMore: true });
  list.add({ type: "LoadMore" });
  await settled();
  expect(list.state).toMatchObject({ items: ["a", "b", "c"], hasMore: false, busy: null });
});

test("a failed further page or refresh keeps what is shown, and can be asked for again", async () => {
  const list = openList();
  await settled();
  pages.second = null;
  list.add({ type: "LoadMore" });
  await settled();
  expect(list.state).toMatchObject({ items: ["a", "b"], hasMore: true, moreFailed: true });
  pages.first = null;
  list.add({ type: "Refresh" });
  await settled();
  expect(list.state).toMatchObject({ type: "Loaded", items: ["a", "b"], busy: null });
  pages.second = { items: ["c"], more: null };
  list.add({ type: "LoadMore" });
  await settled();
  expect(list.state).toMatchObject({ items: ["a", "b", "c"], hasMore: false, moreFailed: false });
});

test("what is taken off the list while a page loads stays off", async () => {
  const list = openList();
  await settled();
  list.add({ type: "LoadMore" });
  list.change((items) => items.filter((item) => item !== "a"));
  await settled();
  expect(list.state.items).toEqual(["b", "c"]);
});

test("a first page that doesn't come can be tried again", async () => {
  const list = openList(null);
  await settled();
  expect(list.state.type).toBe("Retry");
  pages.first = { items: [], more: null };
  list.add({ type: "Refresh" });
  await settled();
  expect(list.state).toMatchObject({ type: "Loaded", items: [], hasMore: false });
});
