import { PagedList } from "~/core/paged-list";
import { loadSavedPosts, postKey, savedPostsUrl } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import { track } from "~/data/reports/tracking";
import { useOwn } from "~/ui/hooks/use-notifier";
import { useInserted } from "~/ui/lists/use-inserted";
import { Screen } from "~/ui/navigation/screen";
import { PostListView } from "~/ui/posts/post-list-view";
import { text } from "./texts";

const reportPreview = (object: string) =>
  track({ action: "POST_PREVIEW", seenIn: { list: "PROFILE" }, object, type: "SAVED_POSTS" });

/** The posts that the user has saved. One that is taken out goes at once. */
export function SavedPostsScreen() {
  const list = useOwn(
    () => new PagedList<Post>({ url: savedPostsUrl(), load: loadSavedPosts, keyOf: postKey }),
  );
  useInserted(list, (inserted) => inserted.type === "savedPost" && inserted.post);
  return (
    // The reports' own spelling.
    <Screen title={text("Saved posts")} report="seve_post_screen">
      <PostListView
        list={list}
        seenIn={{ list: "SAVED_POSTS" }}
        onSeen={reportPreview}
        empty={text("Posts that you save will appear here. Only you can see them.")}
      />
    </Screen>
  );
}
