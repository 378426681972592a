import { useContext, useEffect, useMemo, useState } from "react";
import { Notifier } from "~/core/notifier";
import type { SeenIn } from "~/data/posts/seen-in";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { LayerContext } from "~/ui/navigation/navigation";
import type { Screens } from "~/ui/navigation/screens";
import { useShownPosts } from "~/ui/posts/use-shown-posts";
import styles from "./feed.module.css";
import { isSimilarAfterFirst, postList } from "./post-list";
import { PostPager } from "./post-pager";

/** Posts that another list has loaded, to swipe through from the tapped one on. */
export function PostsScreen(given: Screens["posts"]) {
  const { seenIn } = given;
  const tapped = given.posts[given.index]!.postId;
  const list = useOwn(() => postList(given));
  const { items } = useNotifier(list.state);
  const [inView] = useState(() => new Notifier(tapped));
  const posts = useShownPosts(items, seenIn.list, inView);
  const layer = useContext(LayerContext);
  useEffect(() => sendAnalyticsEvent("feeds_screen"), []);

  const seenAt = useMemo(() => {
    const similar: SeenIn = { list: "SIMILAR", about: tapped };
    // What follows a post of the activity list counts as seen there, too.
    const isSimilar = isSimilarAfterFirst(seenIn.list) && seenIn.list !== "ACTIVITY";
    return (index: number) => (index > 0 && isSimilar ? similar : seenIn);
  }, [seenIn, tapped]);

  // The last post was deleted or taken off the list.
  const isUsedUp = posts.length === 0;
  useEffect(() => {
    if (isUsedUp) layer?.close();
  }, [isUsedUp, layer]);

  const startIndex = Math.max(
    0,
    posts.findIndex(({ postId }) => postId === tapped),
  );
  return (
    <div className={styles.screen}>
      {!isUsedUp && (
        <PostPager items={posts} list={list} seenAt={seenAt} inView={inView} startIndex={startIndex} />
      )}
    </div>
  );
}
