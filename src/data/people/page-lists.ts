import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { listPages } from "../http/list-pages";
import { links } from "../links";
import { type Infer, list, record } from "../record";
import { Page } from "./page";
import { relations } from "./relations";

const PageResource = record({ content: list(Page), links }, 12);

/** A page of accounts: the blocked ones, or the leader board. */
export const PageResponse = record({ pageResources: PageResource, links }, 11);
export type PageResponse = Infer<typeof PageResponse>;

/** Accounts found by a search, or those that the user can chat with. */
export const SearchProfileResponse = record({
  pageStatisticsResource: list(Page, { wrapped: true }).as("pageResources"),
  links,
});

export const blockedPages = (): ListSource<Page> => ({
  url: api`me/block`,
  load: listPages(PageResponse, ({ pageResources }) => pageResources && relations.add(pageResources.content)),
  keyOf: ({ pageId }) => pageId ?? "",
});
