import { useSyncExternalStore } from "react";
import type { Post } from "~/data/posts/post";
import { type PostState, postChanged, posts } from "~/data/posts/posts";

/** What can change about a post, as it is now. */
export const usePost = (post: Post): PostState =>
  useSyncExternalStore(postChanged.listen, () => posts.of(post));

/** A list as it was loaded, without the posts that were deleted since. */
export function useRemainingPosts(loaded: readonly Post[]): readonly Post[] {
  const isDeleted = (post: Post) => posts.of(post).isDeleted;
  const deleted = useSyncExternalStore(postChanged.listen, () => loaded.filter(isDeleted).length);
  return deleted ? loaded.filter((post) => !isDeleted(post)) : loaded;
}
