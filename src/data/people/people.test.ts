import { beforeAll, expect, test, vi } from "vitest";
import { done, refused, succeeded } from "~/core/outcome";
import { keysOf } from "../../../tests/lists";
import { connectToSampleNetwork, loseAnswer, signIn } from "../../../tests/network";
import { contactsSentAt, isPublicProfile } from "../account/account-values";
import { followRequests, reportedPosts } from "../account/interaction-sets";
import { profilePicture } from "../account/profile-picture";
import { box, startSession } from "../session/session";
import { activities } from "./activity";
import { chatPartners, mayContactsBeSent, sendContacts } from "./contacts";
import {
  followedTagsOf,
  followersOf,
  followingsOf,
  knownContacts,
  receivedRequests,
  removeFollower,
} from "./follows";
import { ownPage } from "./own-page";
import { blockedPages } from "./page-lists";
import { keptProfile, loadProfile, loadProfilePosts } from "./profile";
import { followerChanged, relations } from "./relations";

/** The answer to the next request for this is lost. */
let losing = "";

beforeAll(async () => {
  connectToSampleNetwork(({ url }, pass) => {
    if (!losing || !new URL(url).pathname.endsWith(losing)) return;
    losing = "";
    return loseAnswer(pass);
  });
  await startSession();
  await signIn(1);
});

const profile = async () => {
  const loaded = await loadProfile("sara");
  if (!loaded.ok) throw new Error("There is no profile.");
  return loaded.value;
};

test.each<[what: string, list: () => Promise<string[]>, one: string]>([
  ["followers", () => keysOf(followersOf("sara")), "omid"],
  ["followed pages", () => keysOf(followingsOf("sara")), "omid"],
  ["followed hashtags", () => keysOf(followedTagsOf("sara")), "البرز"],
  ["pages to chat with", () => keysOf(chatPartners.all()), "omid"],
  ["pages found for a chat", () => keysOf(chatPartners.found("om")), "omid"],
  ["acts of others", () => keysOf(activities()), expect.stringContaining(" LIKE omid ")],
])("%s are listed to the end, each once", async (_, list, one) => {
  const keys = await list();
  expect(keys).toContainEqual(one);
  expect(new Set(keys).size).toBe(keys.length);
});

test("people of the address book who have a page are found by their number, once in two days", async () => {
  const phone = [{ label: "home", value: "0912 000-0002" }];
  expect(mayContactsBeSent()).toBe(true);
  expect(await sendContacts([{ accountType: null, fullName: "Omid", phone }])).toEqual(done);
  expect(await keysOf(knownContacts())).toEqual(["omid"]);
  const sentAt = box().get(contactsSentAt)!;
  const mayBeSentAfter = (hours: number) => {
    box().put(contactsSentAt, sentAt - hours * 3_600_000);
    return mayContactsBeSent();
  };
  expect([-1, 0, 47, 48].map(mayBeSentAfter)).toEqual([false, false, false, true]);
});

test("a page that was reported and blocked is among the blocked ones", async () => {
  expect(await relations.report({ pageId: "emma" }, 1, "", true)).toEqual(done);
  expect(relations.of({ pageId: "emma", hasBlockedByUser: false }).isBlocked).toBe(true);
  expect(await keysOf(blockedPages())).toEqual(["emma"]);
});

test("a follower is removed, also when it has gone by itself", async () => {
  const told: string[] = [];
  followerChanged.listen(({ pageId }) => told.push(pageId));
  expect(await removeFollower("omid")).toEqual(done);
  expect(await keysOf(followersOf("sara"))).not.toContain("omid");
  expect(await keysOf(followingsOf("sara"))).toContain("omid");
  expect(await removeFollower("omid")).toEqual(done);
  losing = "/arash.run";
  expect(await removeFollower("arash.run")).toEqual(done);
  expect(told).toEqual(["omid", "omid", "arash.run"]);
});

test("lists of followers hear of a block and of its end, also where the answer is lost", async () => {
  const page = { pageId: "emma", hasBlockedByUser: false };
  await relations.unblock(page);
  const told: boolean[] = [];
  followerChanged.listen(() => told.push(relations.of(page).isBlocked));
  for (const [block, unblock] of [
    ["", ""],
    ["/page_block/emma", "/page_unblock/emma"],
  ] as const) {
    losing = block;
    expect(await relations.block(page)).toEqual(done);
    losing = unblock;
    expect(await relations.unblock(page)).toEqual(done);
  }
  expect(told).toEqual([true, false, true, false]);
});

test("the own page shows what the user changes about it", async () => {
  const changes = { title: "Sara", email: "s@example.com" };
  // Another device has changed the number meanwhile, and this one hasn't touched it.
  expect(await ownPage.edit({ mobileNumber: "9123456789" })).toEqual(done);
  expect(await ownPage.edit(changes)).toEqual(done);
  expect(await ownPage.edit({ email: "nowhere" })).toEqual(refused(400));
  const saved = { ...changes, mobileNumber: "9123456789" };
  expect((await profile()).pageStatisticsResource).toMatchObject(saved);

  const picture = new File([new Uint8Array([0xff, 0xd8, 0xff])], "a.jpeg");
  expect(await ownPage.setPicture(picture)).toEqual(succeeded(expect.stringContaining("http")));
  const { link } = profilePicture;
  expect((await profile()).pageStatisticsResource!.links.profilePicture).toBe(link);
  expect(await ownPage.setPicture(new File(["text"], "a.jpeg"))).toEqual(refused(400));
  expect(profilePicture.link).toBe(link);
  expect(await ownPage.removePicture()).toEqual(done);
  expect(profilePicture.link).toBe("");

  const withoutAnswer = (change: Promise<unknown>) => expect(change).resolves.toMatchObject({ ok: true });
  losing = "/update_page";
  await withoutAnswer(ownPage.edit({ info: "new" }));
  losing = "/update_page_profile";
  await withoutAnswer(ownPage.setPicture(picture));
  expect(profilePicture.link).not.toBe("");
  losing = "/delete_page_profile";
  await withoutAnswer(ownPage.removePicture());
  expect(profilePicture.link).toBe("");
  losing = "/to_private/sara";
  await withoutAnswer(ownPage.setPublic(false, false));
  expect(await ownPage.setPublic(true, false)).toEqual(refused(417));
  expect(box().get(isPublicProfile)).toBe(false);
});

test("a profile leaves out what the user has reported, and only the own one is kept", async () => {
  const { contentMetadataResources, links } = await profile();
  const [first, second] = contentMetadataResources!.content;
  const further = await loadProfilePosts("sara", links.more!);
  expect(further.ok && further.value.items.length).toBeGreaterThan(0);
  // What doesn't go on from the pages that are kept, such as one of them, isn't kept.
  expect((await loadProfilePosts("sara", links.more!)).ok).toBe(true);
  reportedPosts.add(first!.postId);
  expect((await loadProfile("omid")).ok).toBe(true);
  expect(await loadProfile("nobody")).toEqual(refused(404));
  await vi.waitFor(async () => expect(await keptProfile()).toHaveLength(2));
  expect((await profile()).contentMetadataResources!.content[0]).toEqual(second);
  await vi.waitFor(async () => expect(await keptProfile()).toHaveLength(1));
});

test("a request to follow a private page is taken back, or turned down", async () => {
  const ask = () => relations.follow("mahsa.k");
  await relations.unfollow("mahsa.k");
  expect(await ask()).toEqual(succeeded("requested"));
  for (const _ of ["once", "again"]) expect(await relations.removeFollowRequest("mahsa.k")).toEqual(done);
  expect(followRequests.has("mahsa.k")).toBe(false);
  await ask();
  await signIn(3);
  expect(await keysOf(receivedRequests.list())).toContain("sara");
  losing = "/sara";
  for (const _ of ["once", "again"]) expect(await receivedRequests.reject("sara")).toEqual(done);
  expect(await keysOf(receivedRequests.list())).not.toContain("sara");
});
