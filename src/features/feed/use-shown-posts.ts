import { useMemo, useSyncExternalStore } from "react";
import type { EnvType } from "~/core/enumerations";
import { listenToAll, type Notifier } from "~/core/notifier";
import type { ContentMetadata } from "~/data/models/post";
import { postChanged, posts } from "~/data/posts";
import { relationChanged, relations } from "~/data/relations";

/** A list as it was loaded, without the posts that the user no longer has or wants to see there. */
export function useShownPosts(
  loaded: readonly ContentMetadata[],
  env: EnvType,
  /** The id of the post that the user watches. */
  inView: Notifier<string>,
): readonly ContentMetadata[] {
  const isShown = (post: ContentMetadata) => {
    const { isDeleted, isSaved, isReported } = posts.of(post);
    if (isDeleted || (env === "SAVED_POSTS" && !isSaved)) return false;
    // What was reported or blocked says so itself while the user watches it, and where a link has led to it.
    const isLinked = (env === "URL" || env === "ACTIVITY") && post === loaded[0];
    if (isLinked || post.postId === inView.value) return true;
    const page = post.staticMetadata?.page;
    // A page's own posts were opened from its profile, blocked or not.
    const isBlocked = !env.startsWith("PAGE") && page != null && relations.of(page).isBlocked;
    return !isReported && !isBlocked;
  };
  const listen = useMemo(() => listenToAll(postChanged, relationChanged, inView), [inView]);
  const count = useSyncExternalStore(listen, () => loaded.filter(isShown).length);
  return useMemo(() => (count < loaded.length ? loaded.filter(isShown) : loaded), [loaded, count]);
}
