import { ApiUrl } from "~/core/api-url";
import type { Reply } from "../http/http-wrapper";
import { as, request } from "../http/request";
import { ContentsListFollow, ContentsListFollowTag } from "../models/follow";
import { UserInteractionItem } from "../models/interaction";

/** The mark of a follow that the feed's suggestions led to. */
const suggested = (url: string, fromSuggestion: boolean) =>
  fromSuggestion ? `${url}?env=USER_SUGGESTION` : url;

/** What undoes a follow. One made on another device may have no record here: then its name has to do. */
const undoing = (id: string, follow: UserInteractionItem | null) => ({
  creationTimestampUuid: follow?.creationTimestampUuid ?? "",
  id,
});

const tooOften = ({ status }: Reply) => (status === 429 ? ("tooOften" as const) : null);

/** A list's first page comes from `ApiUrl`, each further one from the `more` link of the page before. */
const followList = (url: string) => request({ url, read: as(ContentsListFollow) });

export const followRepository = {
  getFollowers: followList,
  getFollowing: followList,
  getFollowTag: (url: string) => request({ url, read: as(ContentsListFollowTag) }),

  /** The follow's record, or "tooOften" when the server asks to slow down. */
  followPage: (pageId: string, fromSuggestion = false) =>
    request<UserInteractionItem | "tooOften" | null>({
      method: "post",
      url: suggested(ApiUrl.followPageUrl(pageId), fromSuggestion),
      read: as(UserInteractionItem),
      otherwise: tooOften,
    }),

  /** A follow that the server doesn't know any more (404) is undone too. */
  unFollowPage: (pageId: string, follow: UserInteractionItem | null, fromSuggestion = false) =>
    request({
      method: "post",
      url: suggested(ApiUrl.unfollowPageUrl(), fromSuggestion),
      body: undoing(pageId, follow),
      success: [200, 404],
      read: () => true,
    }),

  /** `tag` comes without its "#". */
  followTag: (tag: string) =>
    request({ method: "post", url: ApiUrl.followTagUrl(tag), read: as(UserInteractionItem) }),

  unFollowTag: (tag: string, follow: UserInteractionItem | null) =>
    request({
      method: "post",
      url: ApiUrl.unfollowTagUrl(),
      body: undoing(follow?.id ?? tag, follow),
      read: () => true,
      otherwise: () => false,
    }),

  /** Ends that the page follows the user. "gone" when it did so itself. */
  removeFollower: (pageId: string) =>
    request<"removed" | "gone" | "tooOften">({
      method: "post",
      url: ApiUrl.removeFollower(pageId),
      read: () => "removed",
      otherwise: (reply) => (reply.status === 404 ? "gone" : tooOften(reply)),
    }),

  /** Takes back the user's own request to follow a page. */
  removeFollowRequest: (pageId: string) =>
    request({ method: "post", url: ApiUrl.removeFollowRequest(pageId), read: () => true }),
};
