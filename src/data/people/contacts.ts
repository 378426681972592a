import type { Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { listPages } from "../http/list-pages";
import { as, request } from "../http/request";
import { list, text } from "../record";
import type { Page } from "./page";
import { SearchProfileResponse } from "./page-lists";
import { relations } from "./relations";

/** An entry of the phone's address book; numbers go out exactly as they are stored. */
export interface Contact {
  accountType: string | null;
  fullName: string | null;
  phone: { label: string | null; value: string | null }[];
}

const partnersAt = (url: string): ListSource<Page> => ({
  url,
  load: listPages(
    SearchProfileResponse,
    ({ pageStatisticsResource }) => relations.add(pageStatisticsResource),
    { hasOwnRefusals: true },
  ),
  keyOf: ({ pageId }) => pageId ?? "",
});

/** Pages with which the user can start a chat. */
export const chatPartners = {
  all: () => partnersAt(api`me/direct-chat/can-chat`),
  found: (typed: string) => partnersAt(api`search/pages/search-real/${typed}`),

  /** Names that begin like the typed text. */
  suggest: (typed: string): Promise<Outcome<string[]>> =>
    request({
      url: api`search/pages/suggest-real/${typed}`,
      hasOwnRefusals: true,
      read: as(list(text, { required: true })),
    }),
};

/** Tells the server whom the user knows; `knownContacts` are those of them who have a page. */
export const sendContacts = (contactsList: readonly Contact[]): Promise<Outcome> =>
  request({ method: "POST", url: api`me/contacts`, body: { contactsList } });
