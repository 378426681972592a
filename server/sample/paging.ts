import { type Call, refuse } from "./access";
import type { Link } from "./views/links";

interface PageOptions<Item> {
  /** Leaves out what is on show already. */
  skip?: (item: Item) => boolean;
  /** How many items a page has where the app names no number. */
  size?: number;
  /** Where the next page is asked for, when that isn't this very address. */
  address?: string;
}

/**
 * A page of a list from `start` on, with a link to the next while there is one. `tokenOf` names the last item that was
 * passed, and the place of the next.
 */
export function pageFrom<Item>(
  context: Call,
  items: Item[],
  start: number,
  tokenOf: (item: Item, next: number) => string,
  { skip = () => false, size: usualSize = 18, address = context.req.url }: PageOptions<Item> = {},
): { items: Item[]; links: Link[] } {
  const size = Number(context.req.query("pageSize") ?? usualSize);
  if (!Number.isInteger(size) || size < 1 || size > 100) refuse(400, "No such page size.");
  const left = items.slice(start).filter((item) => !skip(item));
  if (left.length <= size) return { items: left, links: [] };
  const next = items.indexOf(left[size]!);
  const url = new URL(address);
  url.searchParams.delete("pageSize");
  url.searchParams.set("nextToken", tokenOf(items[next - 1]!, next));
  return { items: left.slice(0, size), links: [{ rel: "more", href: url.href }] };
}

/** A page after the item that the last one ended on, so that new items on top shift nothing; or, if that has gone, after its place. */
export function page<Item>(
  context: Call,
  items: Item[],
  keyOf: (item: Item) => string,
  options?: PageOptions<Item>,
): { items: Item[]; links: Link[] } {
  const [key, place] = context.req.query("nextToken")?.split(":") ?? [];
  const last = items.findIndex((item) => keyOf(item) === key);
  const start = key === undefined ? 0 : last >= 0 ? last + 1 : Number(place ?? items.length);
  return pageFrom(context, items, start, (item, next) => `${keyOf(item)}:${next}`, options);
}
