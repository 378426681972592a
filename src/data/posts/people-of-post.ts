import { mapped } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { as, sessionRequest } from "../http/request";
import type { Page } from "../people/page";
import { LikesResponse, RepostsResponse } from "./likers";

export const likersOf = (postId: string): ListSource<Page> => ({
  url: api`content_metadata/get_metadata/dynamic/likes/${postId}`,
  load: async (url) =>
    mapped(await sessionRequest({ url, read: as(LikesResponse) }), ({ likes, links }) => ({
      items: (likes?.content ?? []).flatMap(({ page }) => page ?? []),
      more: links.more,
    })),
  keyOf: ({ pageId }) => pageId ?? "",
});

/** Somebody who has reposted a post, once for each time. */
type Reposter = Page & { repostedAt: string | null };

export const repostersOf = (postId: string): ListSource<Reposter> => ({
  url: api`content_metadata/get_metadata/dynamic/reposts/${postId}`,
  load: async (url) =>
    mapped(await sessionRequest({ url, read: as(RepostsResponse) }), ({ reposts, links }) => ({
      items: (reposts?.content ?? []).flatMap(({ page, creationTimestampUuid: repostedAt }) =>
        page ? { ...page, repostedAt } : [],
      ),
      more: links.more,
    })),
  keyOf: ({ pageId, repostedAt }) => `${pageId} ${repostedAt}`,
});
