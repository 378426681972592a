import { type Infer, list, record } from "../record";
import { links } from "./links";
import { Page } from "./page";

export const PageResource = record({ content: list(Page), links }, 12);

/** A page of accounts: the blocked ones, or the leader board. */
export const PageResponse = record({ pageResources: PageResource, links }, 11);
export type PageResponse = Infer<typeof PageResponse>;

/** Accounts found by a search, or those that the user can chat with. */
export const SearchProfileResponse = record({
  pageStatisticsResource: list(Page, { wrapped: true }).as("pageResources"),
  links,
});
export type SearchProfileResponse = Infer<typeof SearchProfileResponse>;
