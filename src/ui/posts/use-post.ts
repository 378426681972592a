import { useSyncExternalStore } from "react";
import type { Post } from "~/data/posts/post";
import { type PostState, postChanged, posts } from "~/data/posts/posts";

/** What can change about a post, as it is now. */
export const usePost = (post: Post): PostState =>
  useSyncExternalStore(postChanged.listen, () => posts.of(post));
