import { posts } from "./posts";

const counted = new Set<string>();

/**
 * Moves a post's count for a comment that the account has written or removed. The answer to the request and an event
 * of the server may both tell of it; it counts once.
 */
export function countComment(postId: string, uuid: string | null, by: 1 | -1): void {
  const act = `${by} ${uuid}`;
  if (counted.has(act)) return;
  counted.add(act);
  posts.change(postId, ({ commentCount }) => ({ commentCount: Math.max(0, commentCount + by) }));
}
