/*
 * Loads, follows and leaves hashtags on a sample server, and compares what `hashtags` says with
 * the list that the server keeps of the account's tags. `asked` collects the paths of all
 * requests. Account, sets and `asked` last for the whole run, so the order of the tests counts:
 * the one that expects a single follow request must come before the one that follows "a b".
 */
import { beforeAll, expect, test } from "vitest";
import { done } from "~/core/outcome";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { loadInteractions } from "../account/acts";
import { followedTags } from "../account/interaction-sets";
import { followedTagsOf } from "../people/follows";
import { listInserted } from "../posts/list-insertions";
import { session, startSession } from "../session/session";
import { hashtags } from "./hashtags";

const asked: string[] = [];

beforeAll(async () => {
  connectToSampleNetwork((request) => {
    asked.push(new URL(request.url).pathname);
    // Only listens; undefined leaves the answer to the sample server.
    return undefined;
  });
  await startSession();
  await signIn(1);
});

/**
 * Asks the server anew at each call, so it shows what has really arrived there and not what the
 * set on this device says.
 */
async function followed(): Promise<(string | null)[]> {
  const source = followedTagsOf(session().userName);
  const page = await source.load(source.url!);
  return page.ok ? page.value.items.map(({ tagName }) => tagName) : [];
}

test("a trending hashtag has posts of its own, the liveliest as well", async () => {
  const source = hashtags.trending();
  const trending = await source.load(source.url!);
  const { tagName } = (trending.ok && trending.value.items[0]) || {};
  for (const order of ["latest", "week"] as const) {
    const page = await hashtags.load(tagName!, order);
    const { tag, items } = page.ok ? page.value : { tag: null, items: [] };
    expect(tag).toMatchObject({ tagName, tagPostsCount: expect.any(Number) });
    expect(items.length).toBeGreaterThan(0);
    for (const { staticMetadata } of items)
      expect(staticMetadata!.tags).toContainEqual(expect.objectContaining({ tagName }));
  }
});

test("a hashtag is followed once and left again, named with its # or without", async () => {
  // Two calls at the same time with both spellings. Both succeed, but the last check of this test
  // finds one request.
  expect(await Promise.all([hashtags.follow("night"), hashtags.follow("#night")])).toEqual([done, done]);
  expect(hashtags.isFollowed("night")).toBe(true);
  expect(listInserted.value).toEqual({ type: "followedTag", tagName: "#night" });
  expect(await followed()).toContain("#night");

  // Kept so that it can be put back after the unfollow. The device then believes in a follow that
  // the server no longer has, and leaving the tag must succeed even so.
  const follow = followedTags.find("night")!;
  expect(await hashtags.unfollow("night")).toEqual(done);
  expect(await followed()).not.toContain("#night");
  followedTags.add(follow);
  expect(await hashtags.unfollow("#night")).toEqual(done);
  expect(hashtags.isFollowed("night")).toBe(false);
  // %23 is the # in a path: it is sent with the name even when the caller leaves it out.
  expect(asked.filter((path) => path.includes("/me/follow"))).toEqual(["/api/v1/me/follow/tag/%23night"]);
});

test("what the account followed before shows as followed, whether or not the server names it with its #", async () => {
  await loadInteractions();
  const tags = await followed();
  // Without any tags the next check would pass without having compared anything.
  expect(tags.length).toBeGreaterThan(0);
  // Filters instead of testing one by one, so a failure names the tags that don't show as
  // followed.
  expect(tags.filter((tag) => !hashtags.isFollowed(tag!))).toEqual([]);
});

test("a blank in a hashtag is sent as a form has it", async () => {
  await hashtags.follow("a b");
  // The blank becomes +, not %20. The follow must be the last request made, since only the last
  // path is looked at.
  expect(asked.at(-1)).toBe("/api/v1/me/follow/tag/%23a+b");
});
