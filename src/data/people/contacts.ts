import { ageOf } from "~/core/age";
import type { Outcome } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { contactsSentAt } from "../account/account-values";
import { found, listPages } from "../http/list-pages";
import { request, sessionRequest } from "../http/request";
import { box } from "../session/session";
import type { Page } from "./page";
import { SearchProfileResponse } from "./page-lists";
import { relations } from "./relations";

/** An entry of the phone's address book; numbers go out exactly as they are stored. */
interface Contact {
  accountType: string | null;
  fullName: string | null;
  phone: { label: string | null; value: string | null }[];
}

const partnersAt = (url: string, isListed: (page: Page) => boolean = () => true): ListSource<Page> => ({
  url,
  load: listPages(
    SearchProfileResponse,
    ({ pageStatisticsResource }) => relations.add(pageStatisticsResource).filter(isListed),
    request,
  ),
  keyOf: ({ pageId }) => pageId ?? "",
});

/** Pages with which the user can start a chat. */
export const chatPartners = {
  all: () => partnersAt(api`me/direct-chat/can-chat`, (page) => !relations.of(page).isBlocked),
  found: (typed: string) => found(partnersAt(api`search/pages/search-real/${typed}`)),
};

/** The address book may be sent once in so many milliseconds. */
const sendingPause = 48 * 3_600_000;

export const mayContactsBeSent = (): boolean => ageOf(box().get(contactsSentAt)) >= sendingPause;

/** Tells the server whom the user knows; `knownContacts` are those of them who have a page. */
export async function sendContacts(contactsList: readonly Contact[]): Promise<Outcome> {
  const outcome = await sessionRequest({ method: "POST", url: api`me/contacts`, body: { contactsList } });
  if (outcome.ok) box().put(contactsSentAt, Date.now());
  return outcome;
}
