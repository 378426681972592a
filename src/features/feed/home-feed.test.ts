import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { feedsRepository } from "~/data/api/feeds-repository";
import { updateContents } from "~/data/events/update-contents";
import { repost } from "~/data/made-posts";
import { posts } from "~/data/posts";
import { startSession } from "~/data/session";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { HomeFeed } from "./home-feed";

let isConnected = true;

beforeAll(async () => {
  connectToSampleNetwork(() => {
    if (!isConnected) throw new TypeError("No connection.");
    return undefined;
  });
  await startSession();
  await signIn(4);
});

beforeEach(() => {
  isConnected = true;
});

const ids = (feed: HomeFeed) => feed.posts.state.items.map(({ postId }) => postId);

/** What the feed shows once the event has been dealt with. */
async function after(feed: HomeFeed, type?: "Refresh" | "LoadMore"): Promise<string[]> {
  if (type) feed.posts.add({ type });
  await vi.waitFor(() => expect(feed.posts.state).toMatchObject({ type: "Loaded", busy: null }));
  return ids(feed);
}

test("without a connection the feed shows what it last began with, and goes on once there is one", async () => {
  const first = await after(new HomeFeed());
  isConnected = false;
  const feed = new HomeFeed();
  expect(await after(feed)).toEqual(first);
  expect(await after(feed, "LoadMore")).toEqual(first);
  expect(feed.posts.state).toMatchObject({ moreFailed: true, hasMore: true });

  isConnected = true;
  const all = await after(feed, "LoadMore");
  expect(all.slice(0, first.length)).toEqual(first);
  expect(all.length).toBeGreaterThan(first.length);
});

test("a refresh that fails changes nothing, not even what comes next", async () => {
  const feed = new HomeFeed();
  const first = await after(feed);
  isConnected = false;
  expect(await after(feed, "Refresh")).toEqual(first);
  isConnected = true;
  const all = await after(feed, "LoadMore");
  expect(all.length).toBeGreaterThan(first.length);
  expect(new Set(all).size).toBe(all.length);
});

test("what the user posts or reposts comes first, wherever it was done, and once", async () => {
  const feed = new HomeFeed();
  const first = await after(feed);
  const reposted = feed.posts.state.items.find(({ staticMetadata }) => !staticMetadata?.preventRepost)!;
  const { repostCount } = posts.of(reposted);
  expect(await repost(reposted.postId)).toBe(true);
  expect(posts.of(reposted).repostCount).toBe(repostCount + 1);
  expect(ids(feed).slice(1)).toEqual(first);

  const made = feed.posts.state.items[0]!;
  updateContents.set({ type: "po.newPost", postId: made.postId, contentMetadata: made });
  expect(ids(feed).slice(1)).toEqual(first);

  const reply = await feedsRepository.getDataPost(ApiUrl.getMetadata(made.postId));
  expect(reply).toMatchObject({ contentMetadata: { staticMetadata: { repost: true } } });

  feed.close();
  await repost(reposted.postId);
  expect(ids(feed).slice(1)).toEqual(first);
});

test("suggested users who were on the screen make room for others when the feed begins anew", async () => {
  const feed = new HomeFeed();
  await after(feed);
  const { held, setShowedIndex } = feed.suggestions;
  await vi.waitFor(() => expect(held.value.users).not.toEqual([]));
  const { users, count } = held.value;
  for (const user of users.slice(0, count)) setShowedIndex(user);
  await after(feed, "Refresh");
  expect(held.value.users).toEqual(users.slice(count));

  // The others are asked for before these run out.
  setShowedIndex(users.at(-count)!);
  await vi.waitFor(() => expect(held.value.users.length).toBeGreaterThan(users.length - count));
  expect(held.value.users.slice(users.length - count)).not.toContainEqual(users[0]);
});
