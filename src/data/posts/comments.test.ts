import { beforeAll, expect, test, vi } from "vitest";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { onTheirWay } from "../outbox/on-their-way";
import { startSession } from "../session/session";
import { comments } from "./comments";
import { homeFeedUrl } from "./home-feed";
import { loadPosts } from "./load-posts";
import type { Comment, Post } from "./post";
import { posts } from "./posts";

/** What becomes of the next change on its way. */
let meet: ((pass: Pass) => Promise<Response>) | undefined;
let post: Post;

beforeAll(async () => {
  connectToSampleNetwork((request, pass) => {
    const next = meet;
    if (!next || request.method === "GET") return;
    meet = undefined;
    return next(pass);
  });
  await startSession();
  await signIn(1);
  const feed = await loadPosts(homeFeedUrl());
  if (!feed.ok) throw new Error("The feed is missing.");
  post = feed.value.items.find(({ staticMetadata }) => staticMetadata?.preventComment === false)!;
});

async function loadNewest(): Promise<readonly Comment[]> {
  const { url, load } = comments.of(post);
  const page = await load(url!);
  if (!page.ok) throw new Error("The comments are missing.");
  return page.value.items;
}

/** Writes it, and waits until it is there. */
async function say(message: string): Promise<void> {
  await comments.add(post, message, { list: "FEED" });
  await vi.waitUntil(() => onTheirWay.value.length === 0, { timeout: 15_000 });
}

test.each([
  ["had arrived", loseAnswer],
  ["had not arrived", loseRequest],
])(
  "a comment whose answer was lost is there once, beside one that says the same: it %s",
  async (_, becomes) => {
    await say(" Well\nsaid! ");
    const before = await loadNewest();
    const { commentCount } = posts.of(post);
    meet = becomes;
    await say(" Well\nsaid! ");
    expect(await loadNewest()).toHaveLength(before.length + 1);
    await vi.waitFor(() => expect(posts.of(post).commentCount).toBe(commentCount + 1));
    await posts.load(post.postId);
    expect(posts.of(post).commentCount).toBe(commentCount + 1);
  },
  20_000,
);

test("a comment counts once where a fresher post comes before its answer, and what others say is no answer", async () => {
  const { message, page } = (await loadNewest()).at(-1)!;
  expect(page?.pageId).not.toBe("sara");
  const { commentCount } = posts.of(post);
  meet = async (pass) => {
    const answer = await pass();
    await posts.load(post.postId);
    return answer;
  };
  await say(message!);
  expect((await loadNewest())[0]).toMatchObject({ message, page: { pageId: "sara" } });
  expect(posts.of(post).commentCount).toBe(commentCount + 1);
});

test("a comment is deleted once, also where the first answer was lost", async () => {
  const [newest] = await loadNewest();
  const { commentCount } = posts.of(post);
  const remove = () => comments.remove(post.postId, newest!.creationTimestampUuid!);
  meet = loseAnswer;
  expect(await remove()).toMatchObject({ why: "offline" });
  expect((await remove()).ok).toBe(true);
  expect(posts.of(post).commentCount).toBe(commentCount - 1);
  await posts.load(post.postId);
  expect(posts.of(post).commentCount).toBe(commentCount - 1);
});

test("a comment that was given up before its answer came is deleted", async () => {
  const before = await loadNewest();
  meet = (pass) => pass().then(() => new Promise<never>(() => {}));
  await comments.add(post, "Never mind", { list: "FEED" });
  await vi.waitFor(async () => expect(await loadNewest()).toHaveLength(before.length + 1));
  onTheirWay.value[0]!.close();
  await vi.waitFor(async () => expect(await loadNewest()).toHaveLength(before.length));
});
