import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import type { Outcome } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { loadInteractions } from "../account/acts";
import { likedPosts } from "../account/interaction-sets";
import { readServerEvent } from "../events/server-event";
import { serverEvents } from "../events/server-events";
import { as, request } from "../http/request";
import type { Reply } from "../http/send";
import { startSession } from "../session/session";
import { homeFeedUrl } from "./home-feed";
import { loadPosts } from "./load-posts";
import { Post } from "./post";
import { type PostState, postChanged, posts } from "./posts";
import type { SeenIn } from "./seen-in";

/** Nothing reaches the server, nor comes back. */
let isCutOff = false;
let meet = (pass: Pass): Promise<Response> => pass();
const connect = () => {
  isCutOff = false;
  meet = (pass) => pass();
};
beforeEach(connect);

/** What becomes of an act on its way to the server and back, and whether the app knows then that it is done. */
const fates = [
  [
    "is answered after a fresher post has come",
    true,
    async (pass: Pass, { postId }: Post) => {
      const answer = await pass();
      await posts.load(postId);
      return answer;
    },
  ],
  ["is refused", false, async () => new Response(null, { status: 400 })],
  ["is done, but its answer is lost", true, loseAnswer],
  ["is lost before it arrives", false, loseRequest],
] as const;
const cutOff = [
  "is done, but its answer is lost and so is the connection",
  false,
  async (pass: Pass) => {
    isCutOff = true;
    return loseAnswer(pass);
  },
] as const;

/** What was sent to change something. */
let sent: [path: string, body: unknown][] = [];
let others: Post[] = [];

beforeAll(async () => {
  connectToSampleNetwork(async (request, pass) => {
    if (request.method === "GET") return isCutOff ? loseRequest() : pass();
    const body = await request.clone().text();
    sent.push([new URL(request.url).pathname.replace("/api/v1/", ""), body && JSON.parse(body)]);
    return meet(pass);
  });
  await startSession();
  await signIn(1);
  await loadInteractions();
  const feed = await loadPosts(homeFeedUrl());
  if (!feed.ok) throw new Error("The feed is missing.");
  others = feed.value.items.filter(
    ({ staticMetadata: post }) => post?.preventRepost === false && !post.repost,
  );
});

const postOfOther = async (): Promise<Post> => others.pop()!;
const ownPost = async (): Promise<Post> => {
  const url = api`me/repost/${others[0]!.postId}`;
  const made = await request({ method: "POST", url, read: as(Post) });
  if (!made.ok) throw new Error("The own post is missing.");
  posts.add([made.value]);
  return made.value;
};

/** What shows otherwise than before; counts by how much. */
function changes(post: Post, before: PostState): object {
  const now = Object.entries(posts.of(post)) as [keyof PostState, number | boolean][];
  return Object.fromEntries(
    now
      .filter(([name, value]) => value !== before[name])
      .map(([name, value]) => [name, typeof value === "number" ? value - Number(before[name]) : value]),
  );
}

const seenIn: SeenIn = { list: "PROFILE", about: "sara" };
const place = { e: "PROFILE", eo: "sara" };
const uuid = expect.stringMatching(/./);

interface Act {
  name: string;
  of?: () => Promise<Post>;
  /** What was done before. */
  after?: (post: Post) => Promise<unknown>;
  run: (post: Post) => Promise<Outcome<unknown>>;
  sends: (postId: string) => [path: string, body: unknown];
  change: Partial<PostState>;
  showsAtOnce?: boolean;
  /** Whether it was done without an answer comes out when the user tries again. */
  isInDoubt?: boolean;
}

const like = (post: Post) => posts.setLiked(post, true, seenIn);
const unlike = (post: Post) => posts.setLiked(post, false, seenIn);
const save = (post: Post) => posts.setSaved(post, true, seenIn);
const unsave = (post: Post) => posts.setSaved(post, false, seenIn);

const acts: Act[] = [
  {
    name: "a like",
    run: like,
    sends: (id) => [`me/like/sara/${id}`, place],
    change: { isLiked: true, likeCount: 1 },
    showsAtOnce: true,
  },
  {
    name: "taking a like back",
    after: like,
    run: unlike,
    sends: (id) => ["me/unlike", { id, creationTimestampUuid: uuid }],
    change: { isLiked: false, likeCount: -1 },
    showsAtOnce: true,
  },
  {
    name: "a save",
    run: save,
    sends: (postId) => ["me/add_saved_post", { postId, ...place }],
    change: { isSaved: true },
    showsAtOnce: true,
  },
  {
    name: "taking a save back",
    after: save,
    run: unsave,
    sends: (postId) => ["me/remove_saved_post", { postId, creationTimestampUuid: uuid }],
    change: { isSaved: false },
    showsAtOnce: true,
  },
  {
    name: "a report",
    run: ({ postId }) => posts.report(postId, 6, "Again", seenIn),
    sends: (postId) => ["me/report_post", { postId, category: "6", description: "Again", ...place }],
    change: { isReported: true },
  },
  {
    name: "deleting",
    run: posts.remove,
    sends: (postId) => ["me/delete_post", { postId }],
    change: { isDeleted: true },
  },
  {
    name: "making private",
    run: ({ postId }) => posts.setPublic(postId, false),
    sends: (postId) => [`me/post_change_privacy/to_private/${postId}`, ""],
    change: { isPublic: false },
  },
  {
    name: "a repost",
    of: postOfOther,
    after: posts.repost,
    run: posts.repost,
    sends: (postId) => [`me/repost/${postId}`, ""],
    change: { repostCount: 1 },
    isInDoubt: true,
  },
];

test.each(acts.flatMap((act) => [...fates, cutOff].map((fate) => [act.name, fate[0], act, fate] as const)))(
  "%s that %s",
  async (_, __, { of = ownPost, after, run, sends, change, showsAtOnce, isInDoubt }, [, isDone, becomes]) => {
    const post = await of();
    await after?.(post);
    const before = posts.of(post);
    sent = [];
    meet = (pass) => becomes(pass, post);
    const outcome = run(post);
    expect(changes(post, before)).toEqual(showsAtOnce ? change : {});
    const { ok } = await outcome;
    expect(ok).toBe(isDone && !(isInDoubt && becomes === loseAnswer));
    expect(changes(post, before)).toEqual(ok ? change : {});
    expect(sent).toEqual([sends(post.postId)]);

    connect();
    if (!ok) expect((await run(post)).ok).toBe(true);
    expect(changes(post, before)).toEqual(change);
    // Loaded anew, it is what the server says.
    await loadInteractions();
    await posts.load(post.postId);
    expect(changes(post, before)).toEqual(change);
  },
);

test("a save shows what the user wants last, and sends no more than that needs", async () => {
  for (const [, isDone, becomes] of fates) {
    const post = await ownPost();
    const shown: boolean[] = [];
    const stop = postChanged.listen((id) => id === post.postId && shown.push(posts.of(post).isSaved));
    /** Changes the user's mind while the first answer is on its way. */
    const change = async (...changes: (typeof save)[]) => {
      let goOn = () => {};
      const answerIsDue = new Promise<void>((resolve) => {
        goOn = resolve;
      });
      sent = [];
      meet = (pass) => answerIsDue.then(() => becomes(pass, post));
      const first = save(post);
      await vi.waitUntil(() => sent.length === 1);
      connect();
      const rest = changes.map((change) => change(post));
      shown.length = 0;
      goOn();
      await Promise.all([first, ...rest]);
      return sent.slice(1).map(([path]) => path);
    };
    expect(await change(unsave)).toEqual(isDone ? ["me/remove_saved_post"] : []);
    expect(shown).not.toContain(true);
    expect(await change(unsave, save)).toHaveLength(isDone ? 0 : 1);
    expect(shown).not.toContain(false);
    stop();
  }
});

test("taps while a like is on its way do nothing, and don't count against the user", async () => {
  const post = await ownPost();
  const before = posts.of(post);
  let goOn = () => {};
  meet = (pass) => new Promise<void>((resolve) => (goOn = resolve)).then(pass);
  sent = [];
  const first = like(post);
  await vi.waitUntil(() => sent.length === 1);
  for (let tap = 0; tap < 7; tap++) await (tap % 2 ? like : unlike)(post);
  goOn();
  await first;
  expect(sent).toHaveLength(1);
  expect(changes(post, before)).toEqual({ isLiked: true, likeCount: 1 });
  connect();
  expect((await unlike(post)).ok).toBe(true);
  expect(changes(post, before)).toEqual({});
});

test("a like that the device learns of after a post was loaded is in its count already", async () => {
  const post = await ownPost();
  await request({ method: "POST", url: api`me/like/sara/${post.postId}`, body: place });
  await posts.load(post.postId);
  await loadInteractions();
  expect(posts.of(post).isLiked).toBe(true);
  await vi.waitFor(() => expect(posts.of(post).likeCount).toBe(1));
});

test("what the account does on another device shows here, and counts once", async () => {
  const post = await ownPost();
  const { postId } = post;
  const before = posts.of(post);
  const doElsewhere = async (event: string, path: string, body: object) => {
    const read = (reply: Reply) => reply.json as object;
    const done = await request({ method: "POST", url: api`` + path, body, read });
    const told = readServerEvent(event, { ...body, postId, ...(done.ok && done.value) });
    for (let times = 0; times < 2; times++) serverEvents.apply(told!);
    // By then the app has learnt what it wants to know.
    await posts.load(others[0]!.postId);
    return changes(post, before);
  };
  const isLiked = { isLiked: true, likeCount: 1 };
  expect(await doElsewhere("po.newLike", `me/like/sara/${postId}`, place)).toEqual(isLiked);
  const comment = { postId, pageId: "sara", commentBody: "Hi", ...place };
  expect(await doElsewhere("po.newComment", "me/comment", comment)).toEqual({ ...isLiked, commentCount: 1 });
  const like = { id: postId, creationTimestampUuid: likedPosts.find(postId)!.creationTimestampUuid };
  expect(await doElsewhere("po.removeLike", "me/unlike", like)).toEqual({ commentCount: 1 });
  const save = { postId, ...place };
  expect(await doElsewhere("po.newSaved", "me/add_saved_post", save)).toMatchObject({ isSaved: true });
  expect(await doElsewhere("po.deleted", "me/delete_post", { postId })).toMatchObject({ isDeleted: true });
});

test("whoever repeats a repost repeats the original, which counts it as long as it stands", async () => {
  const original = others[0]!;
  const repost = await ownPost();
  await posts.load(original.postId);
  const before = posts.of(original);
  const made = await posts.repost(repost);
  expect(changes(original, before)).toEqual({ repostCount: 1 });
  if (made.ok) await posts.remove(made.value);
  expect(changes(original, before)).toEqual({});
});

test("a post that was made private a short time ago stays so", async () => {
  const post = await ownPost();
  const { postId } = post;
  await posts.setPublic(postId, false);
  sent = [];
  expect(await posts.setPublic(postId, true)).toMatchObject({ why: "refused", status: 417 });
  expect(sent).toEqual([[`me/post_change_privacy/to_public/${postId}`, ""]]);
  expect(posts.of(post).isPublic).toBe(false);
});
