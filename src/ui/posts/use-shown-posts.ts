import { useMemo, useSyncExternalStore } from "react";
import { listenToAll, Notifier } from "~/core/notifier";
import { savedPosts } from "~/data/account/interaction-sets";
import { relationChanged } from "~/data/people/relations";
import { isOfBlockedPage, isReported } from "~/data/posts/content-filter";
import type { Post } from "~/data/posts/post";
import { postChanged, posts } from "~/data/posts/posts";
import type { ListName } from "~/data/posts/seen-in";

const none = new Notifier("");

/** A list as it was loaded, without the posts that the user no longer has or wants to see there. */
export function useShownPosts(
  loaded: readonly Post[],
  list: ListName,
  /** The id of the post that the user watches, where they are watched one by one. */
  inView: Notifier<string> = none,
): readonly Post[] {
  const isShown = (post: Post) => {
    const { isDeleted, isSaved } = posts.of(post);
    const isTakenOut = list === "SAVED_POSTS" && !isSaved && savedPosts.hasKnown(post.postId);
    if (isDeleted || isTakenOut) return false;
    // What was reported or blocked says so itself while the user watches it, and where a link has led to it.
    const isLinked = (list === "URL" || list === "ACTIVITY") && post === loaded[0];
    if (isLinked || post.postId === inView.value) return true;
    // A page's own posts were opened from its profile, blocked or not.
    return !isReported(post) && (list.startsWith("PAGE") || !isOfBlockedPage(post));
  };
  const listen = useMemo(() => listenToAll(postChanged, relationChanged, inView), [inView]);
  const count = useSyncExternalStore(listen, () => loaded.filter(isShown).length);
  return useMemo(() => (count < loaded.length ? loaded.filter(isShown) : loaded), [loaded, count]);
}
