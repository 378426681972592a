import { succeeded } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { showFailure } from "~/core/toast";
import { filterBlockedPageAndPost } from "~/data/posts/content-filter";
import { excludedPosts } from "~/data/posts/explore-store";
import { type FreshPosts, loadExplorePosts, postKey, takePosts } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import type { PostsResponse } from "~/data/posts/post-lists";
import { isReadOn } from "~/ui/lists/list-place";
import { showIfSlow } from "~/ui/lists/show-if-slow";
import { navigation } from "~/ui/navigation/navigation";
import { columns, withLargeTiles } from "~/ui/posts/tile-places";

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

      const copy = async () => {
        const copies = await kept();
        // What they tell of people and counts has had its day.
        return copies.length > 0 ? arranged(copies, 0, filterBlockedPageAndPost) : null;
      };
      if (why === "start") void showIfSlow(list, copy);
      const page = await loadExplorePosts(address);
      if (page.ok) tell.onPage(page.value, why);
      tell.onAnswered(why);
      if (page.ok) {
        const { items, more } = arranged([page.value], isFirst ? 0 : shown.length);
        // Whoever reads on in what came up meanwhile, or watches some of it, finds it again below what is new.
        const isUsed = isReadOn(list) || navigation.value.layers.explore.length > 0;
        const meanwhile = why === "start" && isUsed ? list.state.value.items : [];
        const known = new Set(meanwhile.map(postKey));
        const fresh = items.filter((post) => !known.has(postKey(post)));
        const above = fresh.length - (fresh.length % columns);
        return succeeded({ items: [...fresh.slice(0, above), ...meanwhile, ...fresh.slice(above)], more });
      }
      const known = why === "start" ? await copy() : null;
      if (known) showFailure(page);
      return known ? succeeded(known) : page;
    },
  });
  return list;
}

/** The posts of some pages, of which the first begins at `start`, and where the next page is. */
function arranged(pages: readonly PostsResponse[], start: number, take = takePosts) {
  const items: Post[] = [];
  for (const { posts } of pages) items.push(...withLargeTiles(take(posts), start + items.length));
  return { items, more: pages.at(-1)!.links.more };
}
