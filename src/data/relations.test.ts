/*
 * Runs the relation operations against the sample network and checks three things: the answer of a
 * call, what relations.of then says, and which changes listeners were told of. One session is
 * shared by the tests, so they build on a common store and run in order; the last one also changes
 * accounts.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { connectToSampleNetwork, signIn } from "../../tests/network";
import { followRequestRepository } from "./api/follow-request-repository";
import { startLongPolling, stopLongPolling } from "./events/long-polling";
import { serverEvents } from "./events/server-events";
import { Page } from "./models/page";
import { relationChanged, relations } from "./relations";
import { startSession, switchAccount } from "./session";
import { accountBoxName } from "./store/account-store";

const page = (pageId: string) => Page.create({ pageId });
let told: string[] = [];

// Signing in tells listeners null, which lands in the list as "undefined undefined"; the reset
// before a test drops it.
beforeAll(async () => {
  serverEvents.startAfter = 0;
  relationChanged.listen((change) => told.push(`${change?.type} ${change?.pageId}`));
  connectToSampleNetwork();
  await startSession();
  await signIn(1);
});

beforeEach(() => {
  told = [];
});

test("a page is followed and left again, also when the server has forgotten the follow", async () => {
  const follow = () => relations.follow("emma");
  await relations.unfollow("emma");
  // The unfollow above only guarantees a known start and may itself have told a change.
  told = [];
  expect(await follow()).toBe("followed");
  // Answered from followedPages without a request, so no second "followed" is told.
  expect(await follow()).toBe("followed");
  expect(relations.of(page("emma")).isFollowing).toBe(true);
  expect(await relations.unfollow("emma", true)).toBe(true);
  // The server call still succeeds, but relations.unfollowed returns early for a page that isn't
  // stored as followed, hence one "unfollowed" below.
  expect(await relations.unfollow("emma")).toBe(true);
  expect(relations.of(page("emma")).isFollowing).toBe(false);
  expect(await relations.follow("nobody/../emma")).toBeNull();
  expect(told).toEqual(["followed emma", "unfollowed emma"]);
});

test("a block holds against the reply that was asked for before it", async () => {
  const blocking = relations.block(page("omid"));
  // block marks the page as under way before its first await, so this add skips it.
  relations.add([page("omid")]);
  expect(await blocking).toBe(true);
  expect(relations.of(page("omid")).isBlocked).toBe(true);
  expect(await relations.follow("omid")).toBeNull();
  expect(await relations.unblock(page("omid"))).toBe(true);
  expect(await relations.unblock(page("omid"))).toBe(false);
  expect(relations.of(page("omid")).isBlocked).toBe(false);
  expect(told).toEqual(["blocked omid", "unblocked omid"]);
});

test("a private page's consent arrives with the account's events", async () => {
  await relations.unfollow("mahsa.k");
  expect(await relations.follow("mahsa.k")).toBe("requested");
  expect(relations.of(page("mahsa.k"))).toMatchObject({ isFollowing: false, isRequested: true });

  await signIn(3);
  // Requests are stored per account, so the one that sara made doesn't show here.
  expect(relations.of(page("mahsa.k")).isRequested).toBe(false);
  expect(await followRequestRepository.acceptRequest("sara")).toBe(true);
  expect(await followRequestRepository.acceptRequest("sara")).toBe(false);

  await switchAccount(accountBoxName("sara"));
  await startSession();
  startLongPolling();
  await vi.waitFor(() => expect(relations.of(page("mahsa.k")).isFollowing).toBe(true), 3000);
  stopLongPolling();
  // relations.followed removes the request before it adds the follow.
  expect(relations.of(page("mahsa.k")).isRequested).toBe(false);
});
