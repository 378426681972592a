/*
 * Feeds single events straight into `serverEvents.apply` and checks what they change in the sets,
 * the picture and the lists, and what is announced through `accountEvents`. No polling runs here.
 * The tests share one signed-in account and are never reset between, so they need their order:
 * later rows and tests build on what earlier ones left behind.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { allOf } from "../../../tests/lists";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { followedTags, followRequests } from "../account/interaction-sets";
import { profilePicture } from "../account/profile-picture";
import { relations } from "../people/relations";
import { homeFeedUrl } from "../posts/home-feed";
import { listInserted } from "../posts/list-insertions";
import { loadPosts, postKey } from "../posts/load-posts";
import { startSession } from "../session/session";
import { accountEvents } from "./account-events";
import { readServerEvent } from "./server-event";
import { serverEvents } from "./server-events";

beforeAll(async () => {
  connectToSampleNetwork();
  await startSession();
  await signIn(1);
});

/**
 * Takes the same way as an event from the server: first its shape is read, then it is applied. A
 * name or shape that can't be read gives null and would make `apply` throw.
 */
const tell = (name: string, data: object) => serverEvents.apply(readServerEvent(name, data)!);
const picture = () => profilePicture.link;
const isOmidBlocked = () => relations.of({ pageId: "omid", hasBlockedByUser: false }).isBlocked;
/**
 * Holds the pages that this account has asked to follow, not those that ask it.
 */
const asks = () => followRequests.all;
const tags = () => followedTags.all.map(({ id }) => id);

/** They happen one after another. */
test.each<[name: string, data: object, read: () => unknown, found: unknown]>([
  ["pg.photoUpdated", { newPath: "/new.jpeg" }, picture, "/new.jpeg"],
  ["pg.photoRemoved", {}, picture, ""],
  ["pg.blockPage", { pageId: "omid" }, isOmidBlocked, true],
  ["pg.unblockPage", { pageId: "omid" }, isOmidBlocked, false],
  ["pg.requestFollowPage", { following: "sara", follower: "mahsa.k" }, asks, ["mahsa.k"]],
  ["pg.requestFollowPage", { following: "omid", follower: "emma" }, asks, ["mahsa.k"]],
  ["pg.rejectRequestFollowPage", { following: "omid", follower: "mahsa.k" }, asks, ["mahsa.k"]],
  ["pg.rejectRequestFollowPage", { following: "sara", follower: "mahsa.k" }, asks, []],
  ["pg.followTag", { pageId: "#night", creationTimestampUuid: "a" }, tags, ["#night"]],
  ["pg.unfollowTag", { pageId: "night", creationTimestampUuid: "a" }, tags, []],
])("%s with %o shows here, and is announced", (name, data, read, found) => {
  tell(name, data);
  // The account is sara. A request by omid leaves the list at mahsa.k, and only sara's own
  // rejection empties it. "#night" and "night" are one tag, so the unfollow without # takes back
  // the follow with it.
  expect(read()).toEqual(found);
  // Also holds for rows that change nothing here, such as the request by omid: they are announced
  // all the same.
  expect(accountEvents.value).toMatchObject({ type: name, ...data });
});

test("what was saved, published or followed elsewhere comes to the lists that show it", async () => {
  const [post] = await allOf({ url: homeFeedUrl(), load: loadPosts, keyOf: postKey });
  const { postId } = post!;
  for (const name of ["po.newPost", "po.newSaved"]) {
    tell(name, { postId });
    const announced = { type: name, contentMetadata: { postId } };
    // The announcement waits until the post has been loaded, so it can't be checked right after
    // `tell`.
    await vi.waitFor(() => expect(accountEvents.value).toMatchObject(announced));
  }
  // Comes from po.newSaved; a new post sets no insertion. It is set before the announcement, so it
  // needs no waiting of its own.
  expect(listInserted.value).toMatchObject({ type: "savedPost", post: { postId } });
  // Counts as news because the last row of the table above has unfollowed the tag. The name comes
  // without # and is listed with it.
  tell("pg.followTag", { pageId: "night" });
  expect(listInserted.value).toEqual({ type: "followedTag", tagName: "#night" });
});

test("a device that has lost track learns of everything, the picture as well", async () => {
  profilePicture.set("/old.jpeg");
  expect(await serverEvents.startOver()).toBe(true);
  expect(picture()).toMatch(/^http/);
  // The test before left "#night" as the only tag; the server's own list must have taken its
  // place.
  expect(tags()).not.toEqual(["#night"]);
});
