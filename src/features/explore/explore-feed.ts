import { succeeded } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { showFailure } from "~/core/toast";
import { excludedPosts } from "~/data/posts/explore-store";
import { type FreshPosts, loadExplorePosts, postKey, takePosts } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import type { PostsResponse } from "~/data/posts/post-lists";
import { withLargeTiles } from "~/ui/posts/tile-places";

export type PageReason = "start" | "refresh" | "load_more";

interface ExploreFeedSource {
  /** The address of the first page. */
  url: string;
  /** What the list held when it last had a connection. */
  kept: () => Promise<readonly PostsResponse[]>;
  /** Told of each page as it comes. */
  onPage: (page: FreshPosts, why: PageReason) => void;
  /** Told as a page is asked for, and when that is over. */
  onAsked: (why: PageReason) => void;
  onAnswered: (why: PageReason) => void;
}

/** How many of the posts on show the server leaves out when the list is loaded anew, or goes on. */
const excludedOnRefresh = 9;
const excludedOnMore = 18;

/** Fresh posts of one kind, with the large tiles chosen. */
export function exploreFeed({ url, kept, ...tell }: ExploreFeedSource): PagedList<Post> {
  const list: PagedList<Post> = new PagedList({
    url,
    keyOf: postKey,
    async load(address) {
      const isFirst = address === url;
      const { items: shown, isLoaded } = list.state.value;
      const why = isFirst ? (isLoaded ? "refresh" : "start") : "load_more";
      tell.onAsked(why);
      if (!isFirst) excludedPosts.add(...shown.slice(-excludedOnMore).map(postKey));
      else if (excludedPosts.get().length === 0) {
        excludedPosts.add(...shown.slice(0, excludedOnRefresh).map(postKey));
      }

      const page = await loadExplorePosts(address);
      if (page.ok) tell.onPage(page.value, why);
      tell.onAnswered(why);
      if (page.ok) {
        return succeeded(arranged([page.value], isFirst ? 0 : shown.length));
      }
      const copies = isFirst && !isLoaded ? await kept() : [];
      if (copies.length === 0) return page;
      showFailure(page);
      return succeeded(arranged(copies, 0));
    },
  });
  return list;
}

/** The posts of some pages, of which the first begins at `start`, and where the next page is. */
function arranged(pages: readonly PostsResponse[], start: number) {
  const items: Post[] = [];
  for (const { posts } of pages) items.push(...withLargeTiles(takePosts(posts), start + items.length));
  return { items, more: pages.at(-1)!.links.more };
}
