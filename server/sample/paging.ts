import { type Call, refuse } from "./access";
import type { Link } from "./views/links";

/**
 * A page of a list from `start` on, with a link to the next while there is one. Items to `skip` are left out, as they
 * are on show already. `tokenOf` names the last item that was passed, and the place of the next.
 */
export function pageFrom<Item>(
  context: Call,
  items: Item[],
  start: number,
  tokenOf: (item: Item, next: number) => string,
  skip: (item: Item) => boolean = () => false,
): { items: Item[]; links: Link[] } {
  const size = Number(context.req.query("pageSize") ?? 18);
  if (!Number.isInteger(size) || size < 1 || size > 100) refuse(400, "No such page size.");
  const left = items.slice(start).filter((item) => !skip(item));
  if (left.length <= size) return { items: left, links: [] };
  const next = items.indexOf(left[size]!);
  const url = new URL(context.req.url);
  url.searchParams.delete("pageSize");
  url.searchParams.set("nextToken", tokenOf(items[next - 1]!, next));
  return { items: left.slice(0, size), links: [{ rel: "more", href: url.href }] };
}

/** A page after the item that the last one ended on, so that new items on top shift nothing; or, if that has gone, after its place. */
export function page<Item>(
  context: Call,
  items: Item[],
  keyOf: (item: Item) => string,
  skip?: (item: Item) => boolean,
): { items: Item[]; links: Link[] } {
  const [key, place] = context.req.query("nextToken")?.split("~") ?? [];
  const last = items.findIndex((item) => keyOf(item) === key);
  const start = key === undefined ? 0 : last >= 0 ? last + 1 : Number(place ?? items.length);
  return pageFrom(context, items, start, (item, next) => `${keyOf(item)}~${next}`, skip);
}
