import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { followedPages } from "~/data/account/interaction-sets";
import { cultures } from "~/data/client/cultures";
import { relations } from "~/data/people/relations";
import { excludedPosts, forYouPages } from "~/data/posts/explore-store";
import { chosenCulture, linkedTopic } from "~/data/posts/explore-wish";
import { allTopicsName } from "~/data/posts/seen-in";
import { session, startSession } from "~/data/session/session";
import { analytics } from "~/platform/reports";
import { connectToSampleNetwork, latePage, type Pass, signIn } from "../../../tests/network";
import { Explore, isNamed } from "./explore";

let isConnected = true;
let answer = (pass: Pass) => pass();
const reported: string[] = [];
const asked: { path: string; postIds: string[] }[] = [];

beforeAll(async () => {
  connectToSampleNetwork(async (request, pass) => {
    const path = decodeURIComponent(new URL(request.url).pathname.replace("/api/v1/", ""));
    if (/explore|topics|foryou|cultural/.test(path)) {
      asked.push({ path, postIds: (await request.clone().json()).postIds });
    }
    return isConnected ? answer(pass) : Promise.reject(new TypeError("There is no connection."));
  });
  vi.spyOn(analytics, "logEvent").mockImplementation((name) => void reported.push(name));
  await startSession();
});

beforeEach(() => {
  isConnected = true;
  asked.length = 0;
  chosenCulture.set(null);
});

const ids = ({ state }: Explore) => state.value.list.state.value.items.map(({ postId }) => postId);
const settled = (explore: Explore) =>
  vi.waitFor(() =>
    expect(explore.state.value.list.state.value).toMatchObject({ busy: null, isLoaded: true }),
  );

const open: Explore[] = [];
afterEach(() => {
  for (const explore of open.splice(0)) explore.close();
});

function start(): Explore {
  const explore = new Explore();
  open.push(explore);
  explore.start();
  return explore;
}

async function opened(): Promise<Explore> {
  const explore = start();
  await settled(explore);
  return explore;
}

test("each choice has a list of its own, which is there again without being asked for", async () => {
  const explore = await opened();
  const trending = ids(explore);
  const [topic] = explore.state.value.topics;
  explore.chooseTopic(topic!);
  await settled(explore);
  explore.chooseInterval("last_day");
  await settled(explore);
  expect(explore.seenIn).toEqual({ list: "TOPIC_DAY", about: topic!.topicName });
  explore.choose({ topic: allTopicsName, interval: "last_week" });
  expect(ids(explore)).toEqual(trending);
  expect(asked.map(({ path }) => path)).toEqual([
    "explore/get_hottest_contents/last_week",
    `topics/get_hottest_contents/last_week/${topic!.topicName}`,
    `topics/get_hottest_contents/last_day/${topic!.topicName}`,
  ]);
});

test("what was on show is left out when the list goes on, and when it begins anew", async () => {
  excludedPosts.remove(excludedPosts.get());
  const explore = await opened();
  const first = ids(explore);
  const { list } = explore.state.value;
  await list.loadMore();
  expect(asked.at(-1)!.postIds).toEqual(first);
  await list.refresh();
  expect(asked.at(-1)!.postIds).toEqual(first.slice(0, 9));
  expect(ids(explore)).not.toContain(first[0]);
});

test("a link leads to a topic by its name in either language, and to nothing else", async () => {
  linkedTopic.set("Music");
  const explore = await opened();
  expect(asked[0]!.path).toBe("topics/get_hottest_contents/last_week/Music");
  expect(explore.state.value.topics.find((topic) => isNamed(topic, "Music"))).toBeDefined();
  expect(linkedTopic.value).toBe("");

  linkedTopic.set("../../me/foryou");
  const { list } = explore.state.value;
  await vi.waitFor(() => expect(list.state.value.failure).toMatchObject({ status: 404 }));
});

test("a culture has its own posts and topics; its day holds the latest ones", async () => {
  const explore = await opened();
  const labels = await cultures();
  if (!labels.ok) throw new Error("There are no cultures.");
  const [culture] = labels.value;
  chosenCulture.set(culture!);
  await settled(explore);
  reported.length = 0;
  explore.chooseTopic(explore.state.value.topics[0]!);
  await settled(explore);
  explore.choose({ topic: allTopicsName });
  explore.chooseInterval("last_day");
  await settled(explore);
  expect(reported).toEqual(["topic_view"]);
  const { label } = culture!;
  expect(asked.slice(1).map(({ path }) => path)).toEqual([
    `cultural/get_hottest_contents/${label}`,
    `cultural/get_hottest_contents/${label}`,
    `cultural/get_latest_contents/${label}`,
  ]);
});

test("without a connection explore shows all that it last held", async () => {
  const explore = await opened();
  await explore.state.value.list.loadMore();
  const held = ids(explore);
  isConnected = false;
  const offline = await opened();
  expect(ids(offline)).toEqual(held);

  // Whoever reads on from there, connected again, loses none of it.
  isConnected = true;
  await offline.state.value.list.loadMore();
  isConnected = false;
  const later = ids(await opened());
  expect(later.slice(0, held.length)).toEqual(held);
  expect(later.length).toBeGreaterThan(held.length);
});

test("of what suits the user the first page is kept, which they have seen", async () => {
  await signIn(3);
  const explore = await opened();
  const first = ids(explore);
  await explore.state.value.list.loadMore();
  expect(ids(explore).length).toBeGreaterThan(first.length);
  isConnected = false;
  expect(ids(await opened())).toEqual(first);
  session().deleteTokens();
  await startSession();
});

test("what is new takes the place of what was shown while the answer was slow", async () => {
  await signIn(3);
  const first = ids(await opened());
  const late = latePage();
  answer = late.answer;
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const explore = start();
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(ids(explore)).toEqual(first));

  late.arrive();
  await settled(explore);
  answer = (pass) => pass();
  expect(ids(explore)).toHaveLength(first.length - 2);
  expect(first).toEqual(expect.arrayContaining(ids(explore)));
  session().deleteTokens();
  await startSession();
});

test("what was kept brings back nobody whom the user has left or blocked since", async () => {
  await signIn(1);
  const explore = await opened();
  const authors = explore.state.value.list.state.value.items.map(
    ({ staticMetadata }) => staticMetadata?.page?.pageId ?? "",
  );
  const left = authors.find(followedPages.has)!;
  followedPages.remove(left);
  const blocked = authors.find((author) => author !== left)!;
  relations.setBlocked({ pageId: blocked }, true);
  isConnected = false;
  await opened();
  expect(followedPages.has(left)).toBe(false);
  const kept = (await forYouPages.get()).flatMap(({ posts }) => posts);
  expect(kept.map(({ staticMetadata }) => staticMetadata?.page?.pageId)).toEqual(
    authors.filter((author) => author !== blocked),
  );
  session().deleteTokens();
  await startSession();
});

test("offline the topics are there as long as any of the list is", async () => {
  const { topics } = (await opened()).state.value;
  isConnected = false;
  expect((await opened()).state.value.topics).toEqual(topics);
});

test("a topic that has been seen to its end begins anew instead of being empty", async () => {
  const explore = await opened();
  explore.chooseTopic(explore.state.value.topics[0]!);
  await settled(explore);
  const { list } = explore.state.value;
  while (list.state.value.hasMore) await list.loadMore();
  const all = ids(explore);
  excludedPosts.add(...all.slice(1));
  await list.refresh();
  expect(ids(explore).length).toBeGreaterThanOrEqual(Math.min(18, all.length));
});

test("refreshes and changes are reported with how far back the list looks", async () => {
  const explore = await opened();
  reported.length = 0;
  explore.chooseTopic(explore.state.value.topics[0]!);
  await settled(explore);
  await explore.state.value.list.refresh();
  expect(reported).toEqual(["topic_view", "topic_env_type", "refresh_page_topic", "topic_env_type"]);
});

test("members begin with what suits them, and guests with what is trending, also after a member", async () => {
  await signIn(1);
  reported.length = 0;
  const explore = await opened();
  expect(explore.seenIn).toEqual({ list: "FORYOU" });
  expect(asked.map(({ path }) => path)).toEqual(["me/foryou"]);
  expect(reported).toEqual(["foryou", "refresh_page_foryou", "refresh_page_foryou"]);

  session().deleteTokens();
  await startSession();
  const later = await opened();
  expect(later.seenIn).toEqual({ list: "EXPLORE_WEEK" });
  await signIn(2);
  later.choose({ isForYou: true });
  await settled(later);
  expect(asked.at(-1)!.path).toBe("me/foryou");
});
