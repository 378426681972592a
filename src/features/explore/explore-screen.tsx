import { mapped } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { api } from "~/core/server-address";
import { loadExplorePosts, postKey, toPostPage } from "~/data/posts/load-posts";
import { HidingHeader } from "~/ui/lists/hiding-header";
import { PostListView } from "~/ui/posts/post-list-view";
import { SafeArea } from "~/ui/small/safe-area";
import { useOwn } from "~/ui/use-notifier";

export function ExploreScreen() {
  const list = useOwn(
    () =>
      new PagedList({
        url: api`explore/get_hottest_contents/last_week`,
        load: async (url) => mapped(await loadExplorePosts(url), toPostPage),
        keyOf: postKey,
      }),
  );
  return (
    <SafeArea>
      <HidingHeader header={<div style={{ height: 60 }}>Explore</div>}>
        <PostListView list={list} seenIn={{ list: "EXPLORE_WEEK" }} layout="staggered" />
      </HidingHeader>
    </SafeArea>
  );
}
