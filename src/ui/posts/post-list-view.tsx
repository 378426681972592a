import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { useNotifier } from "../hooks/use-notifier";
import { ListView, type ListViewProps } from "../lists/list-view";
import { PlaceholderGrid } from "../loading/skeleton";
import { go } from "../navigation/screens";
import { PostGrid, type PostGridProps } from "./post-grid";
import { useShownPosts } from "./use-shown-posts";

type PostListViewProps = Omit<ListViewProps<Post>, "children" | "shown"> &
  Pick<PostGridProps, "layout" | "onSeen"> & {
    /** What the list is, for what the user does with its posts. */
    seenIn: SeenIn;
  };

/**
 * A paged list of posts as tiles. A tap opens them to swipe through. What was deleted, reported or blocked goes at
 * once.
 */
export function PostListView({ seenIn, layout, onSeen, ...view }: PostListViewProps) {
  const { list } = view;
  const shown = useShownPosts(useNotifier(list.state).items, seenIn.list);
  const open = (posts: readonly Post[], index: number) =>
    void go("posts", { seenIn, posts, index, more: list.more });
  return (
    <ListView placeholder={<PlaceholderGrid isStaggered={layout === "staggered"} />} {...view} shown={shown}>
      {(posts) => <PostGrid posts={posts} layout={layout} onOpen={open} onSeen={onSeen} />}
    </ListView>
  );
}
