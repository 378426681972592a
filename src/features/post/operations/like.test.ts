import { expect, test, vi } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { postRepository } from "~/data/api/post-repository";
import { UserInteractionItem } from "~/data/models/interaction";
import { ContentMetadata } from "~/data/models/post";
import { posts } from "~/data/posts";
import { installAccount, startSession } from "~/data/session";
import { setActiveBoxName } from "~/data/store/account-store";
import { likedPosts } from "~/data/store/interaction-sets";
import { provideSignIn } from "~/ui/sign-in-gate";
import { tokenOf } from "../../../../tests/network";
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
