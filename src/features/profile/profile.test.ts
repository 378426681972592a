import { afterEach, beforeAll, expect, test, vi } from "vitest";
import { done } from "~/core/outcome";
import { api } from "~/core/server-address";
import { Interaction } from "~/data/account/interaction";
import { serverEvents } from "~/data/events/server-events";
import { as, request } from "~/data/http/request";
import { clearNotifications } from "~/data/notifications/notifications";
import { ownPage } from "~/data/people/own-page";
import { Page } from "~/data/people/page";
import { keptProfile } from "~/data/people/profile";
import { relations } from "~/data/people/relations";
import { postMade } from "~/data/posts/made-posts";
import { Post, StaticMetadata } from "~/data/posts/post";
import { posts } from "~/data/posts/posts";
import { signedIn, startSession } from "~/data/session/session";
import { connectToSampleNetwork, loseRequest, signIn } from "../../../tests/network";
import { Profile } from "./profile";

let isOffline = false;
/** How the next requests for a page are answered. */
let fate: (() => Promise<Response>) | null = null;
let open: Profile[] = [];

beforeAll(async () => {
  connectToSampleNetwork(({ url }) => {
    if (isOffline) return loseRequest();
    if (url.includes("/get_latest_contents/")) return fate?.();
  });
  await startSession();
  await signIn(1);
});

afterEach(() => {
  for (const profile of open) profile.close();
  open = [];
  isOffline = false;
  fate = null;
});

async function visit(pageId: string): Promise<Profile> {
  const profile = new Profile(pageId);
  open.push(profile);
  profile.start();
  await vi.waitFor(() => expect(profile.posts.state.value).toMatchObject({ isLoaded: true, busy: null }));
  return profile;
}
const idsOf = ({ posts }: Profile) => posts.state.value.items.map(({ postId }) => postId);
const countsOf = ({ state }: Profile) => {
  const { postsCount, followersCount, followingCount } = state.value.page!;
  return [postsCount, followersCount, followingCount] as const;
};

test("the own page opens without a connection with all that was loaded, and shows no post twice", async () => {
  const online = await visit("sara");
  expect(await online.posts.loadMore()).toEqual(done);
  const loaded = idsOf(online);
  expect(loaded.length).toBeGreaterThan(18);
  isOffline = true;
  const offline = await visit("sara");
  expect(idsOf(offline)).toEqual(loaded);
  expect(countsOf(offline)).toEqual(countsOf(online));
  await offline.posts.refresh();
  expect(idsOf(offline)).toEqual(loaded);
});

test("without a connection the own page is as its user has left it", async () => {
  const own = await visit("sara");
  const [first, second] = own.posts.state.value.items;
  const [count] = countsOf(own);
  expect(await posts.remove(first!)).toEqual(done);
  expect(await ownPage.edit({ title: "Sara B." })).toEqual(done);
  await visit("omid");
  isOffline = true;
  const offline = await visit("sara");
  expect(idsOf(offline)[0]).toBe(second!.postId);
  expect(offline.state.value.page).toMatchObject({ title: "Sara B.", postsCount: count! - 1 });

  isOffline = false;
  const repost = await posts.repost(second!);
  expect(repost.ok).toBe(true);
  await vi.waitFor(async () => {
    const [page] = await keptProfile();
    expect(page!.contentMetadataResources!.content[0]!.postId).toBe(repost.ok && repost.value.postId);
  });
});

test("a follow counts once on every page that shows it, and stays undone after a new visit", async () => {
  const [emma, again, own] = [await visit("emma"), await visit("emma"), await visit("sara")];
  const [, followers] = countsOf(emma);
  const [, , followings] = countsOf(own);
  expect((await relations.follow("emma")).ok).toBe(true);
  for (const profile of [emma, again]) expect(countsOf(profile)[1]).toBe(followers! + 1);
  await vi.waitFor(() => expect(countsOf(own)[2]).toBe(followings! + 1));
  await visit("emma");
  expect(await relations.unfollow("emma")).toEqual(done);
  const later = await visit("emma");
  for (const profile of [emma, again, later]) expect(countsOf(profile)[1]).toBe(followers);
  expect(relations.of(later.named).isFollowing).toBe(false);
});

test("a post that was made while the page loads stands there once, until it is deleted", async () => {
  const own = await visit("sara");
  const [before] = countsOf(own);
  const page = Page.create({ pageId: "sara" });
  const made = Post.create({ postId: "new", staticMetadata: StaticMetadata.create({ page }) });
  const loading = own.posts.refresh();
  postMade.set(made);
  await loading;
  expect(idsOf(own).filter((id) => id === "new")).toHaveLength(1);
  expect(countsOf(own)[0]).toBe(before! + 1);
  posts.of(made);
  posts.change("new", () => ({ isDeleted: true }));
  expect(idsOf(own)).not.toContain("new");
  expect(countsOf(own)[0]).toBe(before);
});

test("a private page shows its posts and stories no longer than the user follows it", async () => {
  const mahsa = await visit("mahsa.k");
  const shown = () => [idsOf(mahsa).length, mahsa.state.value.stories.length];
  expect(shown()).not.toContain(0);
  // Also where the page can't be loaded anew.
  fate = loseRequest;
  await relations.unfollow("mahsa.k");
  expect(shown()).toEqual([0, 0]);
  fate = null;
  await relations.block(mahsa.named);
  await relations.unblock(mahsa.named);
  await vi.waitFor(() => expect(mahsa.posts.state.value.busy).toBeNull());
  expect(shown()).toEqual([0, 0]);
});

test("what was done while this device was away counts once", async () => {
  const own = await visit("sara");
  const [, followers, followings] = countsOf(own);
  const follow = await request({ method: "POST", url: api`me/follow/page/emma`, read: as(Interaction) });
  await own.posts.refresh();
  const { creationTimestampUuid } = follow.ok ? follow.value : {};
  const about = { pageId: "emma", creationTimestampUuid: creationTimestampUuid! };
  serverEvents.apply({ type: "pg.followPage", acceptFollowRequest: false, ...about });
  const accepted = { follower: "sara", following: "omid" };
  serverEvents.apply({ type: "pg.acceptedRequestFollowPage", ...accepted });
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(countsOf(own).slice(1)).toEqual([followers, followings! + 1]);
});

test("a page is loaded anew for a guest who logs in, and is gone for whom it has blocked", async () => {
  const omid = await visit("omid");
  const asked = omid.posts.state.value.round;
  signedIn.notify();
  await vi.waitFor(() => expect(omid.posts.state.value.round).toBe(asked + 1));

  fate = async () => new Response("{}", { status: 404 });
  await omid.posts.refresh();
  expect(omid.posts.state.value).toMatchObject({ items: [], isLoaded: false, failure: { status: 404 } });
});

test("new followers are counted once the user has seen in the activities that they came", async () => {
  const own = await visit("sara");
  const followersCount = countsOf(own)[1]! + 1;
  const page = { name: "sara", followersCount, links: [] };
  fate = async () => Response.json({ pageStatisticsResource: page, links: [] });
  await clearNotifications();
  await vi.waitFor(() => expect(countsOf(own)[1]).toBe(followersCount));
});
