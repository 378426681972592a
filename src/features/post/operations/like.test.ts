import { beforeAll, expect, test } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { toasts } from "~/core/toast";
import { enterAccount } from "~/data/account/enter-account";
import { logIn, sendCodeTo } from "~/data/account/login";
import { homeFeedUrl } from "~/data/posts/home-feed";
import { loadPosts } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import { setActiveBoxName } from "~/data/session/accounts";
import { startSession } from "~/data/session/session";
import { provideSignIn } from "~/ui/navigation/sign-in-gate";
import { connectToSampleNetwork, loseRequest } from "../../../../tests/network";
import type { PostOnShow } from "../post-on-show";
import { toggleLike } from "./like";

/** What becomes of a like on its way. */
let meet: (() => Promise<Response>) | undefined;
let sent = 0;
let feed: readonly Post[] = [];

async function signIn(): Promise<void> {
  process.env.SAMPLE_CODE = "12345";
  await sendCodeTo("+989120000001");
  const login = await logIn("+989120000001", "12345");
  if (login.ok) await enterAccount(login.value);
}

const onShow = (post: Post) => ({ post, state: posts.of(post), seenIn: { list: "FEED" } }) as PostOnShow;

beforeAll(async () => {
  connectToSampleNetwork(({ url }) => {
    if (!url.includes("/me/like/")) return;
    sent++;
    return meet?.();
  });
  provideSignIn(signIn);
  await startSession();
  await signIn();
  const page = await loadPosts(homeFeedUrl());
  if (page.ok) feed = page.value.items;
});

test.each([
  ["liked it before", true],
  ["never liked it", false],
])("a guest taps a heart twice, and signs in to an account that %s", async (_, hasLiked) => {
  const post = feed.find((post) => posts.of(post).isLiked === hasLiked)!;
  const { likeCount } = posts.of(post);
  await setActiveBoxName(storageKey("dbName"));
  await startSession();
  posts.add([post]);
  const shown = onShow(post);
  expect(shown.state).toMatchObject({ isLiked: false, likeCount });
  sent = 0;
  await Promise.all([toggleLike(shown), toggleLike(shown)]);
  expect(posts.of(post)).toMatchObject({ isLiked: true, likeCount: likeCount + (hasLiked ? 0 : 1) });
  expect(sent).toBe(hasLiked ? 0 : 1);
});

test("a refused like isn't blamed on the connection", async () => {
  const post = feed.find((post) => !posts.of(post).isLiked)!;
  const hear = async (becomes: () => Promise<Response>) => {
    meet = becomes;
    await toggleLike(onShow(post));
    return toasts.value?.message;
  };
  expect(await hear(loseRequest)).toBe("Check your internet connection and try again.");
  expect(await hear(async () => new Response(null, { status: 500 }))).toBe(
    "Something went wrong. Please try again.",
  );
});
