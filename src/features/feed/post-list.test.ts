/*
 * Checks how a list opened from another one goes on: either with that list's own next page, or
 * with posts similar to the tapped one. The network notes the `postIds` of each POST request on
 * its way, which shows what the server was told to leave out. The first three posts of the feed
 * serve as the list that was already loaded.
 */
import { beforeAll, expect, test } from "vitest";
import { done } from "~/core/outcome";
import { api } from "~/core/server-address";
import { loadPosts, savedPostsUrl } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { search } from "~/data/search/search";
import { startSession } from "~/data/session/session";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { postList } from "./post-list";

let posts: readonly Post[];
/** The posts that the server was told to leave out, with each request for similar ones. */
const excluded: string[][] = [];

beforeAll(async () => {
  connectToSampleNetwork(async (request, pass) => {
    // A body can be read only once, so a clone is read and the request itself passes on untouched.
    const { postIds } = request.method === "POST" ? await request.clone().json() : {};
    if (postIds) excluded.push(postIds);
    return pass();
  });
  await startSession();
  await signIn(1);
  const page = await loadPosts(api`me/feed`);
  if (page.ok) posts = page.value.items.slice(0, 3);
});

const ids = (shown: readonly Post[]) => shown.map(({ postId }) => postId);

test.each<[what: string, seenIn: SeenIn, more: () => string]>([
  ["a page's posts", { list: "PAGE_RECENT", about: "omid" }, () => api`pages/get_latest_contents/omid`],
  ["saved posts", { list: "SAVED_POSTS" }, savedPostsUrl],
  ["found posts", { list: "SEARCH_POST", about: "شب" }, () => search.posts("").url!],
])("%s go on where the list from which they were opened ends", async (_, seenIn, more) => {
  const list = postList({ seenIn, posts, index: 1, more: more() });
  // All three posts are there before anything is loaded, whichever of them was tapped.
  expect(list.state.value).toMatchObject({ isLoaded: true, items: posts });
  expect(await list.loadMore()).toEqual(done);
  expect(ids(list.state.value.items).slice(0, 3)).toEqual(ids(posts));
  expect(list.state.value.items.length).toBeGreaterThan(3);
});

test.each<SeenIn>([{ list: "TOPIC_DAY", about: "طبیعت" }, { list: "URL" }])(
  "a post opened from $list stands alone, and ones like it follow that weren't there yet",
  async (seenIn) => {
    const list = postList({ seenIn, posts, index: 2 });
    expect(list.state.value.items).toEqual([posts[2]]);
    // The tapped post is alone at first, then 18 similar ones join it, so the second request has
    // 19 to leave out.
    for (const length of [1, 19]) {
      const shown = ids(list.state.value.items);
      expect(shown).toHaveLength(length);
      expect(await list.loadMore()).toEqual(done);
      // Takes the latest request. More ids than those shown are allowed, because the lists share
      // one store of excluded posts.
      expect(excluded.pop()).toEqual(expect.arrayContaining(shown));
    }
  },
);
