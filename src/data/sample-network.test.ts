import { beforeAll, expect, test } from "vitest";
import { mapped, type Outcome } from "~/core/outcome";
import { api, withoutTemplate } from "~/core/server-address";
import { allOf, keysOf } from "../../tests/lists";
import { connectToSampleNetwork, signIn } from "../../tests/network";
import { loadMetadata } from "./client/app-metadata";
import { loadCultures } from "./client/cultures";
import { comments } from "./posts/comments";
import { homeFeedUrl, loadHomeFeed, loadUserSuggestions } from "./posts/home-feed";
import { loadInsights } from "./posts/insight";
import {
  loadExplorePosts,
  loadPosts,
  loadSavedPosts,
  loadSimilarPosts,
  postKey,
  savedPostsUrl,
  toPostPage,
} from "./posts/load-posts";
import { likersOf, repostersOf } from "./posts/people-of-post";
import type { Post } from "./posts/post";
import { posts } from "./posts/posts";
import { loadProduct } from "./posts/product";
import { startSession } from "./session/session";

async function got<Value>(loading: Promise<Outcome<Value>>): Promise<Value> {
  const loaded = await loading;
  if (!loaded.ok) throw new Error(`Refused with ${loaded.status}.`);
  return loaded.value;
}

/** A post of the feed, which the user likes, saves and reposts. */
let shown: Post;
let repost: Post;

beforeAll(async () => {
  connectToSampleNetwork();
  await startSession();
  await signIn(1);
  const { items } = await got(loadPosts(homeFeedUrl()));
  shown = items.find(
    ({ dynamicMetadata, staticMetadata }) =>
      dynamicMetadata?.comments.length && staticMetadata?.preventRepost === false && !staticMetadata.repost,
  )!;
  await got(posts.setLiked(shown, true, { list: "FEED" }));
  await got(posts.setSaved(shown, true, { list: "FEED" }));
  repost = await got(posts.repost(shown));
});

/** Lists are followed through the links of the replies, as the screens do. */
const postsAt = (url: string | null | undefined, load: typeof loadPosts) =>
  keysOf({ url: withoutTemplate(url)!, load, keyOf: postKey });
const explore = async (url: string) => mapped(await loadExplorePosts(url), toPostPage);

test.each<[what: string, list: () => Promise<string[]>, one: () => unknown]>([
  ["posts of the feed", () => postsAt(homeFeedUrl(), loadPosts), () => shown.postId],
  ["similar posts", () => postsAt(shown.links.similarPosts, loadSimilarPosts), () => expect.any(String)],
  ["saved posts", () => postsAt(savedPostsUrl(), loadSavedPosts), () => shown.postId],
  ["posts for the user", () => postsAt(api`me/foryou`, explore), () => expect.any(String)],
  [
    "a culture's posts",
    async () => postsAt((await got(loadCultures()))[0]!.links.hottestLastWeek, explore),
    () => expect.any(String),
  ],
  ["comments", () => keysOf(comments.of(shown)), () => expect.any(String)],
  ["likers", () => keysOf(likersOf(shown.postId)), () => "sara"],
  ["reposters", () => keysOf(repostersOf(shown.postId)), () => expect.stringMatching(/^sara /)],
])("%s are listed to the end", async (_, list, one) => {
  expect(await list()).toContainEqual(one());
});

test("the network tells what else the app asks for", async () => {
  const { links } = await got(loadHomeFeed(homeFeedUrl()));
  const suggestions = await got(loadUserSuggestions(withoutTemplate(links.user_suggests)!));
  expect(suggestions.userSuggestListResponseResources.content.length).toBeGreaterThan(suggestions.count);

  const { viewByUser, viewByContext } = await got(loadInsights(repost.postId));
  const sum = (views: object) => Object.values(views).reduce((all, some) => all + some, 0);
  expect(sum(viewByUser!)).toBe(sum(viewByContext!));

  expect((await got(loadMetadata())).fab[0]!.tiles.length).toBeGreaterThan(5);

  const feed = await allOf({ url: homeFeedUrl(), load: loadPosts, keyOf: postKey });
  const tags = feed.flatMap(({ staticMetadata }) => staticMetadata?.shopTags?.content ?? []);
  const { name, price } = await got(loadProduct(tags[0]!.productId!));
  expect({ name, price }).toMatchObject({ name: tags[0]!.name, price: tags[0]!.price });
});
