import { useSyncExternalStore } from "react";
import type { ContentMetadata } from "~/data/models/post";
import { type PostState, postChanged, posts } from "~/data/posts";

/** What can change about a post, as it is now. */
export const usePost = (post: ContentMetadata): PostState =>
  useSyncExternalStore(postChanged.listen, () => posts.of(post));

/** A list as it was loaded, without the posts that were deleted since. */
export function useRemainingPosts(loaded: readonly ContentMetadata[]): readonly ContentMetadata[] {
  const isDeleted = (post: ContentMetadata) => posts.of(post).isDeleted;
  const deleted = useSyncExternalStore(postChanged.listen, () => loaded.filter(isDeleted).length);
  return deleted ? loaded.filter((post) => !isDeleted(post)) : loaded;
}
