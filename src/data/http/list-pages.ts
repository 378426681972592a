import type { Outcome } from "~/core/outcome";
import type { ListPage } from "~/core/paged-list";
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
