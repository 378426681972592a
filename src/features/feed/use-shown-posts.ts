import { useMemo, useSyncExternalStore } from "react";
import { listenToAll, type Notifier } from "~/core/notifier";
import { relationChanged, relations } from "~/data/people/relations";
import type { Post } from "~/data/posts/post";
import { postChanged, posts } from "~/data/posts/posts";
import type { ListName } from "~/data/posts/seen-in";

/** A list as it was loaded, without the posts that the user no longer has or wants to see there. */
export function useShownPosts(
  loaded: readonly Post[],
  list: ListName,
  /** The id of the post that the user watches. */
  inView: Notifier<string>,
): readonly Post[] {
  const isShown = (post: Post) => {
    const { isDeleted, isSaved, isReported } = posts.of(post);
    if (isDeleted || (list === "SAVED_POSTS" && !isSaved)) return false;
    // What was reported or blocked says so itself while the user watches it, and where a link has led to it.
    const isLinked = (list === "URL" || list === "ACTIVITY") && post === loaded[0];
    if (isLinked || post.postId === inView.value) return true;
    const page = post.staticMetadata?.page;
    // A page's own posts were opened from its profile, blocked or not.
    const isBlocked = !list.startsWith("PAGE") && page != null && relations.of(page).isBlocked;
    return !isReported && !isBlocked;
  };
  const listen = useMemo(() => listenToAll(postChanged, relationChanged, inView), [inView]);
  const count = useSyncExternalStore(listen, () => loaded.filter(isShown).length);
  return useMemo(() => (count < loaded.length ? loaded.filter(isShown) : loaded), [loaded, count]);
}
