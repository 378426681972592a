import { expect, test, vi } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { toasts } from "~/core/toast";
import { text } from "~/core/translations";
import { postRepository } from "~/data/api/post-repository";
import { UserInteractionItem } from "~/data/models/interaction";
import { ContentMetadata } from "~/data/models/post";
import { posts } from "~/data/posts";
import { installAccount, startSession } from "~/data/session";
import { setActiveBoxName } from "~/data/store/account-store";
import { likedPosts } from "~/data/store/interaction-sets";
import { provideSignIn } from "~/ui/sign-in-gate";
import { connectToSampleNetwork, signIn, tokenOf } from "../../../../tests/network";
import type { PostOnShow } from "../post-on-show";
import { toggleLike } from "./like";

test.each([
  ["liked it before", "sara", true],
  ["never liked it", "omid", false],
])("a guest taps a heart twice, and signs in to an account that %s", async (_, userName, hasLiked) => {
  await setActiveBoxName(storageKey("dbName"));
  await startSession();
  const like = UserInteractionItem.create({ id: "1", creationTimestampUuid: "u" });
  provideSignIn(() =>
    installAccount(tokenOf(userName), "", (own) => likedPosts.replace(hasLiked ? [like] : [], own)),
  );
  const likeAdd = vi.spyOn(postRepository, "likeAdd").mockClear().mockResolvedValue(like);
  const likeRemove = vi.spyOn(postRepository, "likeRemove").mockClear().mockResolvedValue(200);
  const post = ContentMetadata.create({ postId: "1" });
  posts.add([post]);
  const shown = { post, place: { env: "FEED" } } as PostOnShow;

  await Promise.all([toggleLike(shown), toggleLike(shown)]);
  expect(posts.of(post)).toMatchObject({ isLiked: true, likeCount: hasLiked ? 0 : 1 });
  expect([likeAdd.mock.calls.length, likeRemove.mock.calls.length]).toEqual([hasLiked ? 0 : 1, 0]);
});

test("a like that gets no answer is told apart from one that the server refuses", async () => {
  vi.restoreAllMocks();
  let answer = (): Response => {
    throw new TypeError("No connection.");
  };
  connectToSampleNetwork(({ url }) => (url.includes("/me/like/") ? answer() : undefined));
  await startSession();
  await signIn(1);
  const post = ContentMetadata.create({ postId: "2" });
  const told: (string | undefined)[] = [];
  toasts.listen((toast) => told.push(toast?.message));
  const shown = { post, place: { env: "FEED" } } as PostOnShow;

  await toggleLike(shown);
  answer = () => new Response(null, { status: 500 });
  await toggleLike(shown);
  expect(told).toEqual([
    text("Check your Internet Connection and try again."),
    text("Internal Server Error"),
  ]);
  expect(posts.of(post)).toMatchObject({ isLiked: false, likeCount: 0 });
});
