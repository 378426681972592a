import { Notifier } from "~/core/notifier";
import { mapped, type Outcome, succeeded } from "~/core/outcome";
import type { ListPage, ListSource } from "~/core/paged-list";
import { api, withoutTemplate } from "~/core/server-address";
import { as, request, sessionRequest } from "../http/request";
import type { Kind } from "../outbox/kind";
import { outbox } from "../outbox/outbox";
import { saysTheSame } from "../outbox/says-the-same";
import { session } from "../session/session";
import { Comment, type Post } from "./post";
import { CommentsResponse } from "./post-lists";
import { posts } from "./posts";
import { type SeenIn, seenInForServer } from "./seen-in";

const keyOf = ({ creationTimestampUuid, creationTimestamp, page }: Comment): string =>
  creationTimestampUuid ?? `${page?.pageId} ${creationTimestamp}`;

/** What people say about a post. */
export const comments = {
  /** The newest first. Where the server names no list, those that came with the post are all. */
  of({ dynamicMetadata }: Post): ListSource<Comment> {
    const url = withoutTemplate(dynamicMetadata?.links.comments);
    return {
      ...(url ? { url } : { start: { items: dynamicMetadata?.comments ?? [], more: null } }),
      load: (url) => loadComments(url),
      keyOf,
    };
  },

  /** Sends it, also if the app is closed meanwhile. `commentMade` tells when it is there. */
  add(post: Post, message: string, seenIn: SeenIn): Promise<unknown> {
    const { postId, staticMetadata, dynamicMetadata } = post;
    const pageId = staticMetadata?.page?.pageId ?? null;
    const list = withoutTemplate(dynamicMetadata?.links.comments);
    return outbox.send(newComment, { postId, pageId, message, seenIn, list });
  },

  async remove(postId: string, creationTimestampUuid: string): Promise<Outcome> {
    const body = { id: postId, creationTimestampUuid };
    const removed = await posts.during(postId, () =>
      request({ method: "POST", url: api`me/uncomment`, body, success: [200, 404] }),
    );
    if (removed.ok) {
      posts.change(postId, ({ commentCount }) => ({ commentCount: Math.max(0, commentCount - 1) }));
    }
    return removed;
  },
};

export interface SentComment {
  postId: string;
  pageId: string | null;
  message: string;
  seenIn: SeenIn;
  /** Where the server lists the comments of the post. */
  list: string | null;
}

/** Told of every comment of the user that has arrived. */
export const commentMade = new Notifier<{ postId: string; comment: Comment } | null>(null);

const loadComments = async (url: string, ask = sessionRequest): Promise<Outcome<ListPage<Comment>>> =>
  mapped(await ask({ url, read: as(CommentsResponse) }), (reply) => ({
    items: reply.comments,
    more: reply.links.more,
  }));

export const newComment: Kind<SentComment, Comment> = {
  name: "comment",
  lane: ({ postId }) => postId,
  send({ postId, pageId, message, seenIn }, { signal }) {
    const body = { commentBody: message, pageId, postId, ...seenInForServer(seenIn) };
    return posts.during(postId, () =>
      sessionRequest({ method: "POST", url: api`me/comment`, body, signal, read: as(Comment) }),
    );
  },
  latest: async ({ list }, more = list ?? "") =>
    more ? loadComments(more, request) : succeeded({ items: [], more: null }),
  idOf: keyOf,
  timeOf: ({ creationTimestamp }) => creationTimestamp,
  lookOf: ({ message }) => message,
  isOf: (comment, { message }, isTimely) =>
    isTimely && comment.page?.pageId === session().userName && saysTheSame(comment.message, message),
  patienceSeconds: 5,
  arrived(comment, { postId }, wasFound) {
    // Others may have counted it since.
    if (wasFound) void posts.load(postId);
    else posts.change(postId, ({ commentCount }) => ({ commentCount: commentCount + 1 }));
    commentMade.set({ postId, comment });
  },
  async remove({ creationTimestampUuid }, { postId }) {
    const removed = await comments.remove(postId, creationTimestampUuid ?? "");
    // It may never have been counted here.
    if (removed.ok) void posts.load(postId);
    return removed;
  },
};
