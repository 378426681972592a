import { mapped } from "~/core/outcome";
import type { ListPage, ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { as, sessionRequest } from "../http/request";
import type { Links } from "../links";
import type { Page } from "../people/page";
import { LikesResponse, RepostsResponse } from "./likers";

/** A page of what was done, as a page of those who did it. */
const byPage = (acts: readonly { page: Page | null }[] = [], { more }: Links): ListPage<Page> => ({
  items: acts.flatMap(({ page }) => page ?? []),
  more,
});

const keyOf = ({ pageId }: Page): string => pageId ?? "";

export const likersOf = (postId: string): ListSource<Page> => ({
  url: api`content_metadata/get_metadata/dynamic/likes/${postId}`,
  load: async (url) =>
    mapped(await sessionRequest({ url, read: as(LikesResponse) }), ({ likes, links }) =>
      byPage(likes?.content, links),
    ),
  keyOf,
});

export const repostersOf = (postId: string): ListSource<Page> => ({
  url: api`content_metadata/get_metadata/dynamic/reposts/${postId}`,
  load: async (url) =>
    mapped(await sessionRequest({ url, read: as(RepostsResponse) }), ({ reposts, links }) =>
      byPage(reposts?.content, links),
    ),
  keyOf,
});
