import { ApiUrl } from "~/core/api-url";
import { type EnvType, environmentName } from "~/core/enumerations";
import type { Reply } from "../http/http-wrapper";
import { as, request } from "../http/request";
import { InsightsPost } from "../models/insight";
import { UserInteractionItem } from "../models/interaction";
import { LikeResource, ReposResponse } from "../models/likers";
import { Comment } from "../models/post";
import { CommentsResponse } from "../models/post-lists";
import { ProductResponse } from "../models/product";
import { allTopicsName } from "../store/explore-store";

/** The list in which the user saw the post, and what that list is about. */
export interface Place {
  env: EnvType;
  envObject?: string | null;
}

const placeOf = ({ env, envObject }: Place) => ({
  e: environmentName(env),
  ...(envObject && envObject !== allTopicsName ? { eo: envObject } : {}),
});

const status = (reply: Reply) => reply.status;

/** What a user does to one post and can ask about it. Undoing a like or a save takes the record that doing it has given. */
export const postRepository = {
  /** The like's record, or "tooOften" when the server asks to slow down. */
  likeAdd: (postId: string, pageId: string, place: Place) =>
    request<UserInteractionItem | "tooOften" | null>({
      method: "post",
      url: ApiUrl.addLike(pageId, postId),
      body: placeOf(place),
      read: as(UserInteractionItem),
      otherwise: (reply) => (reply.status === 429 ? "tooOften" : null),
    }),

  /** 404: the server doesn't know the like; 429: it asks to slow down. */
  likeRemove: ({ id, creationTimestampUuid }: UserInteractionItem) =>
    request<200 | 404 | 429 | null>({
      method: "post",
      url: ApiUrl.removeLike(),
      body: { creationTimestampUuid, id },
      read: () => 200,
      otherwise: (reply) => (reply.status === 404 || reply.status === 429 ? reply.status : null),
    }),

  /** The comment as the server has stored it. */
  addComment: ({ message, page }: Comment, postId: string, place: Place) =>
    request({
      method: "post",
      url: ApiUrl.addComment(),
      body: { commentBody: message, pageId: page?.pageId, postId, ...placeOf(place) },
      read: as(Comment),
    }),

  /** The status. */
  deleteComment: (postId: string, creationTimestampUuid: string) =>
    request({
      method: "post",
      url: ApiUrl.deleteComment(),
      body: { id: postId, creationTimestampUuid },
      reportStatus: "never",
      read: status,
      otherwise: status,
    }),

  /** `url` is the `comments` link of the post, then `more`. */
  getComments: (url: string) => request({ url, read: as(CommentsResponse) }),

  savePost: (postId: string, place: Place) =>
    request({
      method: "post",
      url: ApiUrl.addSavePostUrl(),
      body: { postId, ...placeOf(place) },
      read: as(UserInteractionItem),
    }),

  removePost: ({ id, creationTimestampUuid }: UserInteractionItem) =>
    request({
      method: "post",
      url: ApiUrl.removeSavedPostUrl(),
      body: { creationTimestampUuid, postId: id },
      read: () => true,
      otherwise: () => false,
    }),

  addReportPost: (postId: string, category: string, description: string, place: Place) =>
    request({
      method: "post",
      url: ApiUrl.reportPostUrl(),
      body: { category, description, postId, ...placeOf(place) },
      read: () => true,
      otherwise: () => false,
    }),

  /** The status; 429 asks to slow down. */
  deletePost: (postId: string) =>
    request({
      method: "post",
      url: ApiUrl.deletePost(),
      body: { postId },
      read: status,
      otherwise: status,
    }),

  /** The status; 417: it was changed too short a time ago. */
  privatePost: (postId: string, isPublic: boolean) =>
    request({
      method: "post",
      url: isPublic ? ApiUrl.changePublicPost(postId) : ApiUrl.changePrivacyPost(postId),
      read: status,
      otherwise: status,
    }),

  /** Who liked and who reposted a post: the first page from `ApiUrl`, then `more`. */
  getLikes: (url: string) => request({ url, read: as(LikeResource) }),
  getReposts: (url: string) => request({ url, read: as(ReposResponse) }),

  /** What a product tag on the post stands for. */
  getProductById: (productId: string) =>
    request({ url: ApiUrl.getProductById(productId), read: as(ProductResponse) }),

  getInsights: (postId: string) =>
    request({ url: ApiUrl.getPostInsight(postId), reportStatus: "never", read: as(InsightsPost) }),
};
