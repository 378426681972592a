import { type ReactNode, useEffect } from "react";
import type { PagedList } from "~/core/paged-list";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import type { PostOrder, SubjectPosts } from "~/data/posts/subject-posts";
import { TabbedPages } from "../tabs/tabbed-pages";
import { PostListView } from "./post-list-view";

interface SubjectTab {
  order: PostOrder;
  name: string;
  /** What its list is. */
  seenIn: SeenIn;
}

interface SubjectTabsProps {
  /** The hashtag's or sound's own name. */
  label: string;
  posts: Pick<SubjectPosts<unknown, never>, "lists">;
  tabs: readonly SubjectTab[];
  opensOn: PostOrder;
  header: ReactNode;
  onSeen: (postId: string, tab: SubjectTab) => void;
}

/** The posts of a hashtag or sound: a tab for the latest, and one for the liveliest. Each loads when it is first seen. */
export function SubjectTabs({ label, posts, tabs, opensOn, header, onSeen }: SubjectTabsProps) {
  return (
    <TabbedPages
      label={label}
      header={header}
      initialIndex={tabs.findIndex(({ order }) => order === opensOn)}
      tabs={tabs.map((tab) => ({
        name: tab.name,
        view: (
          <Posts list={posts.lists[tab.order]} seenIn={tab.seenIn} onSeen={(postId) => onSeen(postId, tab)} />
        ),
      }))}
    />
  );
}

interface PostsProps {
  list: PagedList<Post>;
  seenIn: SeenIn;
  onSeen: (postId: string) => void;
}

function Posts({ list, ...view }: PostsProps) {
  useEffect(() => list.start(), [list]);
  return <PostListView list={list} {...view} />;
}
