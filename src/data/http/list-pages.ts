import { type Outcome, succeeded } from "~/core/outcome";
import type { ListPage, ListSource } from "~/core/paged-list";
import type { Links } from "../links";
import type { Field } from "../record";
import { as, type request, sessionRequest } from "./request";

/** Loads the pages of a list whose replies are all of one type and name the next page in their `more` link. */
export const listPages =
  <Reply extends { links: Links }, Item>(
    type: Field<Reply | null>,
    /** Null where the list itself is missing. */
    itemsOf: (reply: Reply) => readonly Item[] | null | undefined,
    ask: typeof request = sessionRequest,
  ) =>
  (url: string): Promise<Outcome<ListPage<Item>>> =>
    ask({
      url,
      read(reply) {
        const page = as(type)(reply);
        const items = page && itemsOf(page);
        return items ? { items, more: page.links.more } : null;
      },
    });

/** What a search finds. One that finds nothing is answered with 404. */
export const found = <Item>({ load, ...source }: ListSource<Item>): ListSource<Item> => ({
  ...source,
  async load(url): Promise<Outcome<ListPage<Item>>> {
    const page = await load(url);
    return !page.ok && page.status === 404 ? succeeded({ items: [], more: null }) : page;
  },
});
