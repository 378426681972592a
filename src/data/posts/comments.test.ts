import { beforeAll, expect, test } from "vitest";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { startSession } from "../account/session";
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

test.each([
  ["had arrived", loseAnswer],
  ["had not arrived", loseRequest],
])("a comment whose answer was lost is there once when it is sent again: it %s", async (_, becomes) => {
  const add = (before?: readonly Comment[]) => comments.add(post, " Well said! ", { list: "FEED" }, before);
  // The same was said before, and counts for itself.
  expect((await add()).ok).toBe(true);
  const before = await loadNewest();
  const { commentCount } = posts.of(post);

  meet = becomes;
  expect(await add()).toMatchObject({ why: "offline" });
  expect(posts.of(post).commentCount).toBe(commentCount);
  expect(await add(before)).toMatchObject({ ok: true, value: (await loadNewest())[0] });
  expect(await loadNewest()).toHaveLength(before.length + 1);
  expect(posts.of(post).commentCount).toBe(commentCount + 1);
  await posts.load(post.postId);
  expect(posts.of(post).commentCount).toBe(commentCount + 1);
});

test("a comment counts once where a fresher post comes before its answer, and what others say is no answer", async () => {
  const { message, page } = (await loadNewest()).at(-1)!;
  expect(page?.pageId).not.toBe("sara");
  const { commentCount } = posts.of(post);
  meet = async (pass) => {
    const answer = await pass();
    await posts.load(post.postId);
    return answer;
  };
  const added = await comments.add(post, message!, { list: "FEED" }, []);
  expect(added).toMatchObject({ ok: true, value: { page: { pageId: "sara" } } });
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
