import { ApiUrl } from "~/core/api-url";
import { as, request } from "../http/request";
import { checkStatusCode } from "../http/status";
import { ContentMetadata } from "../models/post";
import { ContentResponse, ContentsListResponse } from "../models/post-lists";
import { UserSuggestionResponse } from "../models/profile";
import { box } from "../session";
import { feedCopy, suggestedUsers } from "../store/feed-store";
import { freshPosts } from "./fresh-posts";

/** A list's first page comes from `ApiUrl` or a link, each further one from the `more` link of the page before. */
export const feedsRepository = {
  /** Keeps the first page of the home feed for a start without a connection. */
  getPostsApi: (url: string) =>
    request({
      url,
      storeCookie: "always",
      read: url === ApiUrl.feed() ? feedCopy.keep : as(ContentsListResponse),
    }),

  getPostsDB: feedCopy.get,

  /** `url` is a post's `similarPosts` link. */
  getSimilarPostsApi: (url: string) => freshPosts(url, "always"),

  /** Users that weren't suggested before. `url` is the `user_suggests` link of the feed's first page. */
  getUserSuggestion: (url: string) =>
    request({
      method: "post",
      url,
      body: { usernames: box().get(suggestedUsers) },
      reportStatus: "never",
      storeCookie: "always",
      read: as(UserSuggestionResponse),
    }),

  /** One post by its address; "notFound" when it is no longer there, which its screen says in its own words. */
  getDataPost: (url: string) =>
    request<ContentResponse | "notFound" | null>({
      url,
      reportStatus: "never",
      read: as(ContentResponse),
      otherwise(reply) {
        if (reply.status === 404) return "notFound";
        checkStatusCode(reply);
        return null;
      },
    }),

  /** The new post that repeats the given one. */
  rePost: (postId: string) =>
    request({ method: "post", url: ApiUrl.repost(postId), read: as(ContentMetadata) }),
};
