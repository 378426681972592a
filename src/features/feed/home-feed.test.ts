/*
 * Runs a HomeFeed against the sample network and checks what its list holds after lost
 * connections, refreshes, reposts and slow answers. Two variables steer that network:
 * `isConnected` makes requests throw, and `answer` decides how those for the feed's own address
 * are replied to. The session is started and signed in once, so whatever the data modules hold
 * carries over from one test to the next.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { toasts } from "~/core/toast";
import { accountEvents } from "~/data/events/account-events";
import { posts } from "~/data/posts/posts";
import { startSession } from "~/data/session/session";
import { connectToSampleNetwork, latePage, type Pass, signIn } from "../../../tests/network";
import { HomeFeed } from "./home-feed";

let isConnected = true;
/**
 * Only the connection is reset before each test, so a test that swaps this has to put it back
 * itself.
 */
let answer = (pass: Pass) => pass();

beforeAll(async () => {
  connectToSampleNetwork(({ url }, pass) => {
    // A fetch without a network rejects with a TypeError, too, so the feed meets the same kind of
    // error here.
    if (!isConnected) throw new TypeError("There is no connection.");
    return url.endsWith("/me/feed") ? answer(pass) : pass();
  });
  await startSession();
  await signIn(4);
});

beforeEach(() => {
  isConnected = true;
});

const ids = (feed: HomeFeed) => feed.posts.state.value.items.map(({ postId }) => postId);

async function loadedFeed(): Promise<HomeFeed> {
  const feed = new HomeFeed();
  feed.start();
  // `isLoaded` alone isn't enough: kept posts can be on show while the request for new ones is
  // still running.
  await vi.waitFor(() => expect(feed.posts.state.value).toMatchObject({ isLoaded: true, busy: null }));
  return feed;
}

test("without a connection the feed shows what it last began with, and goes on once there is one", async () => {
  // This load needs the connection: it leaves behind the posts that the next feed falls back on.
  const first = ids(await loadedFeed());
  isConnected = false;
  const feed = await loadedFeed();
  expect(ids(feed)).toEqual(first);
  expect(toasts.value?.message).toBe("Check your internet connection and try again.");
  expect(await feed.posts.loadMore()).toMatchObject({ why: "offline" });
  expect(ids(feed)).toEqual(first);

  isConnected = true;
  await feed.posts.loadMore();
  expect(ids(feed).slice(0, first.length)).toEqual(first);
  expect(ids(feed).length).toBeGreaterThan(first.length);
});

test("a refresh that fails changes nothing, not even what comes next", async () => {
  const feed = await loadedFeed();
  const first = ids(feed);
  isConnected = false;
  expect(await feed.posts.refresh()).toMatchObject({ why: "offline" });
  expect(ids(feed)).toEqual(first);
  isConnected = true;
  await feed.posts.loadMore();
  expect(ids(feed).slice(0, first.length)).toEqual(first);
  expect(ids(feed).length).toBeGreaterThan(first.length);
});

test("what the user posts or reposts comes first, wherever it was done, and once", async () => {
  const feed = await loadedFeed();
  const first = ids(feed);
  const { round } = feed.posts.state.value;
  const reposted = feed.posts.state.value.items.find(({ staticMetadata }) => !staticMetadata?.preventRepost)!;
  const made = await posts.repost(reposted);
  if (!made.ok) throw new Error("The post can't be reposted.");
  expect(ids(feed)).toEqual([made.value.postId, ...first]);

  // The same from another device, where it was made.
  accountEvents.set({ type: "po.newPost", postId: made.value.postId, contentMetadata: made.value });
  // The event adds a `postId` that the list already holds, which must neither double the post nor
  // move it.
  expect(ids(feed)).toEqual([made.value.postId, ...first]);
  // Whoever reposts stands before it.
  expect(feed.posts.state.value.round).toBe(round + 1);

  // Closing stops the listeners, so the second repost doesn't reach this feed, while a feed opened
  // later begins with it.
  feed.close();
  const again = await posts.repost(reposted);
  expect(ids(feed)).toHaveLength(first.length + 1);
  expect(ids(await loadedFeed())[0]).toBe(again.ok && again.value.postId);
});

test("suggested users who were on the screen make room for others when the feed begins anew", async () => {
  const feed = await loadedFeed();
  const { held, wasShown } = feed.suggestions;
  await vi.waitFor(() => expect(held.value.users).not.toEqual([]));
  const { users, count } = held.value;
  for (const user of users.slice(0, count)) wasShown(user);
  await feed.posts.refresh();
  // With 10 users and a count of 3, the first three were shown and the other seven stay, in their
  // order.
  expect(held.value.users).toEqual(users.slice(count));

  // The others are asked for before these run out.
  wasShown(users.at(-count)!);
  await vi.waitFor(() => expect(held.value.users.length).toBeGreaterThan(users.length - count));
  expect(held.value.users.slice(users.length - count)).not.toContainEqual(users[0]);
});

test("while the answer is slow the feed shows what it last began with, and goes on with what is new", async () => {
  const first = ids(await loadedFeed());
  const late = latePage();
  answer = late.answer;
  // Only `setTimeout` is faked, so that five seconds pass at once while promises go on as usual.
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const feed = new HomeFeed();
  feed.start();
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(ids(feed)).toEqual(first));
  const { round } = feed.posts.state.value;
  feed.inView.set(first[0]!);

  late.arrive();
  answer = (pass) => pass();
  await vi.waitFor(() => expect(feed.posts.state.value.busy).toBeNull());
  // The watched post has index 0, so the feed keeps `slice(0, 1)` of the old items and puts the
  // late page behind it.
  expect(ids(feed)).toEqual([first[0], ...first.slice(2)]);
  expect(feed.posts.state.value.round).toBe(round);
});
