/*
 * Runs long polling against a made-up network and a faked clock, and checks when the server is
 * asked, with which cursor, and what its events change. `beforeEach` answers the two event
 * addresses from the queues `answers` and `chatAnswers` and notes the times in `asked` and
 * `askedForChats`. A test fills the queues, calls `startLongPolling` and moves the clock with
 * `pass`. Once a queue is empty the next request just hangs, so a list of answers also fixes how
 * many rounds a test can see.
 */
import { setImmediate } from "node:timers/promises";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { deviceId } from "~/platform/device";
import { connectToSampleNetwork, loseRequest, tokenOf } from "../../../tests/network";
import { followedPages, followRequests, likedPosts } from "../account/interaction-sets";
import { signedOut } from "../http/request";
import { relationChanged, relations } from "../people/relations";
import { Post } from "../posts/post";
import { posts } from "../posts/posts";
import { installAccount, session, startSession } from "../session/session";
import { accountEvents } from "./account-events";
import { startLongPolling, stopLongPolling } from "./long-polling";

type Answer = (url: URL) => Response | Promise<Response>;

/** When the account's events were asked for, and with what. */
let asked: [number, string][] = [];
/**
 * Taken from the front, one for each request. `beforeEach` doesn't empty this queue, so a test
 * that needs certain answers sets it itself.
 */
let answers: Answer[] = [];
/** When the events of chats were asked for. */
let askedForChats: number[] = [];
let chatAnswers: Answer[] = [];
/**
 * Counts up so that each test signs in under a user name of its own and finds nothing that an
 * earlier test has liked or followed.
 */
let accounts = 0;
/**
 * Answers requests for a post's counts. While it is null they hang, and what a screen shows then
 * comes from the account's sets alone.
 */
let metadata: (() => Response) | null;
/**
 * Concerns only requests other than those for events, which have their own answers: the check
 * comes after both event addresses.
 */
let isReachable: boolean;

/** Lets time pass in small steps, with room for what isn't a timer. */
async function pass(seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) {
    // One second is 970 ms in one go and then 30 steps of 1 ms, so the times in `asked` can be
    // compared in whole seconds.
    await vi.advanceTimersByTimeAsync(970);
    for (let turn = 0; turn < 30; turn++) {
      // Comes from node and isn't faked, so it really yields. Promises of requests and bodies
      // settle here, and timers that they start can still run in the same second.
      await setImmediate();
      await vi.advanceTimersByTimeAsync(1);
    }
  }
}

const events =
  (values: object): Answer =>
  () =>
    Response.json(values);
const refusal =
  (status: number): Answer =>
  () =>
    new Response("", { status });
/**
 * A request that stays open, as long polling has it while there is no news.
 */
const never: Answer = () => new Promise(() => {});

beforeEach(async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  asked = [];
  metadata = null;
  isReachable = true;
  connectToSampleNetwork((request) => {
    const url = new URL(request.url);
    if (url.pathname === "/api/v1/me/events") {
      // Without the device's id only the cursor is left of the query: an empty text means that the
      // request had none.
      asked.push([Date.now(), url.search.replace(/\?deviceId=[^&]{15}/, "")]);
      return (answers.shift() ?? never)(url);
    }
    if (url.pathname === "/api/v1/me/direct-chat/events") {
      askedForChats.push(Date.now());
      return (chatAnswers.shift() ?? never)(url);
    }
    if (!isReachable) return loseRequest();
    if (url.pathname === "/api/v1/me/initial_state") {
      // The only place that tells of this like. A test that finds post 1 liked without an event
      // for it knows that the account's acts were loaded anew.
      return Response.json({ likedPosts: [{ id: "1", creationTimestampUuid: "a" }] });
    }
    if (metadata && url.pathname.includes("/get_metadata/")) return metadata();
    return new Promise<Response>(() => {});
  });
  await startSession();
  await installAccount(tokenOf(`sara${++accounts}`), "", () => {});
  await startSession();
  // Comes after the sign-in, which so runs on the real clock. setImmediate isn't in the list,
  // since `pass` depends on it.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
});

afterEach(() => {
  // Ends the feeds while the clock is still faked, so that none of them goes on asking during the
  // next test.
  stopLongPolling();
  vi.useRealTimers();
});

test("a post's counts are loaded anew, since they may include what an event tells", async () => {
  const loaded = (likeCount: number) => ({
    postId: "9",
    dynamicMetadata: { likeCount, links: [] },
    links: [],
  });
  // The post starts with 4 likes and the server then says 7. Adding one for the event would give
  // 5, and adding it to the loaded count 8; both would be wrong.
  const post = Post.fromJson(loaded(4))!;
  // Counts are loaded only for posts that are known here, so without this line the event would
  // cause no request for them.
  posts.add([post]);
  metadata = () => Response.json({ contentMetadataResource: loaded(7), links: [] });
  const like = { deviceId: "other", event: "po.newLike", data: { postId: "9", creationTimestampUuid: "a" } };
  answers = [events({ events: [like] })];
  startLongPolling();
  await pass(5);
  expect(posts.of(post)).toMatchObject({ isLiked: true, likeCount: 7 });
});

test("asks in the server's rhythm, once more at once after a failure, and in longer steps after that", async () => {
  // The gaps follow from these answers: 25 s as the server wishes, 10 s when it names no pause, 0
  // after the first failure (a body that isn't JSON), 30 after the second, 10 after the 425 and
  // 120 after the 500.
  answers = [
    events({ serverTimestamp: 7, nextOffset: 3, nextReqDelayNormal: 25, events: [] }),
    events({ serverTimestamp: 8 }),
    () => new Response("<html>"),
    loseRequest,
    refusal(425),
    refusal(500),
    never,
  ];
  const liked = Post.fromJson({ postId: "1", links: [] })!;
  expect(posts.of(liked).isLiked).toBe(false);
  startLongPolling();
  // The gaps add up to 195 s, and the feed begins 3 s after the start, so 240 s are enough for all
  // seven requests.
  await pass(240);
  const at = asked.map(([time]) => time);
  expect(at.slice(1).map((time, index) => Math.round((time - at[index]!) / 1000))).toEqual([
    25, 10, 0, 30, 10, 120,
  ]);
  // The second answer has no nextOffset, so the 3 of the first stays while the timestamp goes from
  // 7 to 8. Failures leave the cursor as it is; after the 425 the feed asks without one.
  const cursor = "&lastOffset=3&lastServerTimestamp=";
  expect(asked.map(([, query]) => query)).toEqual([
    ...["", `${cursor}7`, `${cursor}8`, `${cursor}8`, `${cursor}8`],
    ...["", ""],
  ]);
  // No event told of this like. It comes from the initial state, which is loaded when the cursor
  // is lost.
  expect(posts.of(liked).isLiked).toBe(true);
});

test("after a single 400 the news of chats come again soon, the account’s other events later", async () => {
  // `beforeEach` empties `asked` but not this list, and the pause is measured between its first
  // two entries.
  askedForChats = [];
  [answers, chatAnswers] = [[refusal(400)], [refusal(400)]];
  startLongPolling();
  await pass(130);
  const pauses = [askedForChats, asked.map(([time]) => time)].map(([first, next]) => next! - first!);
  expect(pauses.map((pause) => Math.round(pause / 1000))).toEqual([10, 120]);
});

test("what was done without an answer shows as soon as the server can be reached", async () => {
  isReachable = false;
  // Both are lost, one right after the other, which leads to the pause of 30 s. The third request
  // hangs, so no event can bring the like.
  answers = [loseRequest, loseRequest];
  const post = Post.fromJson({ postId: "1", links: [] })!;
  const like = posts.setLiked(post, true, { list: "FEED" });
  startLongPolling();
  await pass(5);
  // The caller hears of a failure and the like is taken back on show, although the server has it:
  // the initial state names post 1.
  expect((await like).ok).toBe(false);
  expect(posts.of(post).isLiked).toBe(false);
  isReachable = true;
  await pass(30);
  expect(posts.of(post).isLiked).toBe(true);
});

test("events of other devices count once, and a bad one costs no other", async () => {
  const post = Post.fromJson({
    postId: "1",
    links: [],
  })!;
  posts.add([post]);
  // Omid has been asked but hasn't agreed yet. The follow event below must end this state as well
  // as begin the following.
  followRequests.add("omid");
  const omid = { pageId: "omid", hasBlockedByUser: false };
  expect(relations.of(omid).isRequested).toBe(true);
  const told: string[] = [];
  // Both listeners write to one list, so the order between a changed relation and the announced
  // event is checked too.
  relationChanged.listen((pageId) => told.push(pageId));
  accountEvents.listen((event) => told.push(event!.type));

  const like = { deviceId: "other", event: "po.newLike", data: { postId: "1", creationTimestampUuid: "a" } };
  const follow = (creationTimestampUuid: string) => ({ pageId: "omid", creationTimestampUuid });
  // Two of the eight count. This device's own like, the null, the comment whose time is a word and
  // the repeated like are passed over. The first unfollow finds nothing to undo, and the last
  // names "older" while the follow that stands is "c".
  answers = [
    events({
      nextOffset: 1,
      events: [
        { ...like, deviceId, data: { postId: "2", creationTimestampUuid: "b" } },
        null,
        { deviceId: "other", event: "po.newComment", data: { postId: "1", creationTimestamp: "noon" } },
        like,
        like,
        { deviceId: "other", event: "pg.unfollowPage", data: follow("older") },
        { deviceId: "other", event: "pg.followPage", data: follow("c") },
        { deviceId: "other", event: "pg.unfollowPage", data: follow("older") },
      ],
    }),
  ];
  startLongPolling();
  await pass(5);
  expect(posts.of(post)).toMatchObject({ isLiked: true });
  expect(likedPosts.all.map(({ id }) => id)).toEqual(["1"]);
  expect(relations.of(omid)).toEqual({ isFollowing: true, isRequested: false, isBlocked: false });
  expect(followedPages.find("omid")?.creationTimestampUuid).toBe("c");
  // The page's relation changes before the event is announced, so whoever hears the event already
  // reads the new state.
  expect(told).toEqual(["po.newLike", "omid", "pg.followPage"]);
});

test("only the latest start asks, and nothing after a stop", async () => {
  answers = [events({}), events({})];
  // Each start ends the one before while that still waits out its first 3 s, so two of the three
  // never get to ask.
  startLongPolling();
  startLongPolling();
  startLongPolling();
  await pass(4);
  expect(asked).toHaveLength(1);
  stopLongPolling();
  // The first answer was empty and named no pause, so without the stop the next request would have
  // come after 10 s.
  await pass(60);
  expect(asked).toHaveLength(1);
});

test("a refused token signs out and ends the questions", async () => {
  const told = vi.fn();
  signedOut.listen(told);
  answers = [refusal(401)];
  startLongPolling();
  // Longer than the 120 s after which another refusal would be followed by a new request.
  await pass(200);
  expect(asked).toHaveLength(1);
  expect(session().hasToken).toBe(false);
  expect(told).toHaveBeenCalledOnce();
});
