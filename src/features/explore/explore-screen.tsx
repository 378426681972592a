import { useCallback } from "react";
import { excludedPosts } from "~/data/posts/explore-store";
import { track } from "~/data/reports/tracking";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { HidingHeader } from "~/ui/lists/hiding-header";
import { SafeArea } from "~/ui/navigation/safe-area";
import { PostListView } from "~/ui/posts/post-list-view";
import { Explore } from "./explore";
import { ExploreHeader } from "./explore-header";
import { text } from "./texts";

/** Posts that are new to the user: trending ones, by topic or culture, and what suits them. */
export function ExploreScreen() {
  const explore = useOwn(() => new Explore());
  const { list, key, isForYou } = useNotifier(explore.state);
  const onSeen = useCallback(
    (postId: string) => {
      const { list: type, about } = explore.seenIn;
      track({ action: "POST_PREVIEW", object: postId, objectMeta: about ?? "", type });
      excludedPosts.add(postId);
    },
    [explore],
  );
  return (
    <SafeArea>
      <HidingHeader list={list} header={<ExploreHeader explore={explore} />}>
        <PostListView
          key={key}
          list={list}
          seenIn={explore.seenIn}
          layout="staggered"
          onSeen={onSeen}
          empty={isForYou ? text("Like a few posts, and you’ll find more like them here.") : undefined}
        />
      </HidingHeader>
    </SafeArea>
  );
}
