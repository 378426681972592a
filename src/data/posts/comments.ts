import { mapped, type Outcome, succeeded } from "~/core/outcome";
import type { ListSource } from "~/core/paged-list";
import { api, withoutTemplate } from "~/core/server-address";
import { session } from "../account/session";
import { as, request } from "../http/request";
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
      load: async (url) =>
        mapped(await request({ url, read: as(CommentsResponse) }), (reply) => ({
          items: reply.comments,
          more: reply.links.more,
        })),
      keyOf,
    };
  },

  /**
   * Gives the comment as the server has stored it. Where the answer to the same text was lost, `before` are the comments
   * that stood there when it was first sent: if it has arrived since, it isn't sent again.
   */
  async add(
    post: Post,
    message: string,
    seenIn: SeenIn,
    before?: readonly Comment[],
  ): Promise<Outcome<Comment>> {
    const { postId, staticMetadata } = post;
    const arrived = before ? await findOwn(post, message, before) : succeeded(null);
    if (!arrived.ok) return arrived;
    const pageId = staticMetadata?.page?.pageId;
    const body = { commentBody: message, pageId, postId, ...seenInForServer(seenIn) };
    const added = arrived.value
      ? succeeded(arrived.value)
      : await posts.during(postId, () =>
          request({ method: "POST", url: api`me/comment`, body, read: as(Comment) }),
        );
    if (added.ok) posts.change(postId, ({ commentCount }) => ({ commentCount: commentCount + 1 }));
    return added;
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

/** The user's own comment with this text among the newest ones, unless it was there before. */
async function findOwn(
  post: Post,
  message: string,
  before: readonly Comment[],
): Promise<Outcome<Comment | null>> {
  const { url, load } = comments.of(post);
  if (!url) return succeeded(null);
  const known = new Set(before.map(keyOf));
  const isIt = (comment: Comment) =>
    comment.page?.pageId === session().userName &&
    comment.message?.trim() === message.trim() &&
    !known.has(keyOf(comment));
  return mapped(await load(url), ({ items }) => items.find(isIt) ?? null);
}
