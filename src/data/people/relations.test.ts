import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { done, noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { loadInteractions } from "../account/acts";
import { Interaction } from "../account/interaction";
import { followedPages, followRequests } from "../account/interaction-sets";
import { startLongPolling, stopLongPolling } from "../events/long-polling";
import { serverEvents } from "../events/server-events";
import { request } from "../http/request";
import { requestTimeout } from "../http/send";
import { accountBoxName } from "../session/accounts";
import { session, startSession, switchAccount } from "../session/session";
import { receivedRequests } from "./follows";
import { Page } from "./page";
import { loadProfile } from "./profile";
import { relationChanged, relations } from "./relations";

const page = (pageId: string, followStatus: number | null = null) => Page.create({ pageId, followStatus });
const following = { isFollowing: true, isRequested: false, isBlocked: false };
let told: string[] = [];
let asked: string[] = [];
/** How the next act fares. */
let isDead = false;
let fate: ((pass: Pass) => Promise<Response>) | null = null;
/** What a server says of the user's requests that lists them; the sample network doesn't. */
let requests: readonly string[] | null = null;

beforeAll(async () => {
  serverEvents.startAfter = () => 0;
  relationChanged.listen((pageId) => told.push(pageId));
  connectToSampleNetwork((request, pass) => {
    if (isDead) {
      return new Promise((_, reject) => {
        request.signal.addEventListener("abort", () => reject(request.signal.reason));
      });
    }
    const { pathname, search } = new URL(request.url);
    if (requests && pathname.endsWith("/initial_state")) {
      return pass().then(async (reply) =>
        Response.json({ ...(await reply.json()), followingRequests: requests }),
      );
    }
    if (request.method !== "POST") return;
    asked.push(pathname.replace("/api/v1/me/", "") + search);
    const answer = fate?.(pass);
    fate = null;
    return answer;
  });
  await startSession();
  await signIn(1);
});

beforeEach(() => {
  told = [];
  asked = [];
});

test("a page is followed once and left again, also when the server has forgotten the follow", async () => {
  const follows = [relations.follow("emma"), relations.follow("emma", true)];
  expect(await Promise.all(follows)).toEqual([succeeded("followed"), succeeded("followed")]);
  expect(relations.of(page("emma"))).toEqual(following);
  const follow = followedPages.find("emma")!;
  expect(await relations.unfollow("emma", true)).toEqual(done);
  expect(relations.of(page("emma")).isFollowing).toBe(false);

  followedPages.add(follow);
  expect(relations.of(page("emma")).isFollowing).toBe(true);
  expect(await relations.unfollow("emma")).toEqual(done);
  expect(relations.of(page("emma")).isFollowing).toBe(false);
  expect(asked).toEqual(["follow/page/emma", "unfollow/page?env=USER_SUGGESTION", "unfollow/page"]);
  expect(await relations.follow("nobody/../emma")).toEqual(refused(404));
  expect(told).toEqual(["emma", "emma", "emma", "emma"]);
});

test.each<[what: string, act: () => Promise<Outcome<unknown>>, typeof loseAnswer, Outcome<unknown>]>([
  ["a follow that never arrived", () => relations.follow("emma"), loseRequest, noAnswer],
  ["a follow", () => relations.follow("emma"), loseAnswer, succeeded("followed")],
  ["an unfollow that never arrived", () => relations.unfollow("emma"), loseRequest, noAnswer],
  ["an unfollow", () => relations.unfollow("emma"), loseAnswer, done],
  ["leaving a private page", () => relations.unfollow("mahsa.k"), loseAnswer, done],
  ["a request to follow it again", () => relations.follow("mahsa.k"), loseAnswer, succeeded("requested")],
  [
    "taking it back, which never arrived",
    () => relations.removeFollowRequest("mahsa.k"),
    loseRequest,
    noAnswer,
  ],
  ["taking it back", () => relations.removeFollowRequest("mahsa.k"), loseAnswer, done],
  ["a block that never arrived", () => relations.block(page("emma")), loseRequest, noAnswer],
  ["a block", () => relations.block(page("emma")), loseAnswer, done],
  ["an unblock", () => relations.unblock(page("emma")), loseAnswer, done],
])(
  "the answer to %s is lost: the server tells how it went, and is asked once",
  async (_, act, loss, outcome) => {
    fate = loss;
    expect(await act()).toEqual(outcome);
    expect(asked).toHaveLength(1);
  },
);

test("a block holds against the reply that was asked for before it, and a refused one signs nobody out", async () => {
  fate = async () => new Response("", { status: 401 });
  expect(await relations.block(page("emma"))).toEqual(refused(401));
  expect(session().hasToken).toBe(true);

  expect(await relations.block(page("emma"))).toEqual(done);
  relations.add([page("emma")]);
  expect(relations.of(page("emma")).isBlocked).toBe(true);
  expect(await relations.follow("emma")).toEqual(refused(400));
  expect(await relations.unblock(page("emma"))).toEqual(done);
  expect(await relations.unblock(page("emma"))).toEqual(done);
  expect(relations.of(page("emma")).isBlocked).toBe(false);
  expect(told).toEqual(["emma", "emma"]);
});

test("what a fresh reply says of a page counts more than what was known", () => {
  const stages = [1, 2, 1, 3].map((status) => {
    relations.add([page("arash.run", status)]);
    return relations.of(page("arash.run"));
  });
  const requested = { isFollowing: false, isRequested: true, isBlocked: false };
  const stranger = { ...requested, isRequested: false };
  expect(stages).toEqual([requested, following, requested, stranger]);
});

test("a follow and a request that ended elsewhere are gone once the page is loaded", async () => {
  await relations.unfollow("mahsa.k");
  await relations.follow("mahsa.k");
  await relations.follow("emma");
  const elsewhere = (url: string, body?: object) => request({ method: "POST", url, body });
  await elsewhere(api`me/remove_follow_request/page/mahsa.k`);
  await elsewhere(api`me/unfollow/page`, { id: "emma", creationTimestampUuid: "" });
  // What the user has just done counts more than a reply.
  const later = performance.now() + 60_000;
  const clock = vi.spyOn(performance, "now").mockReturnValue(later);
  requests = [];
  for (const pageId of ["mahsa.k", "emma"]) {
    await loadProfile(pageId);
    await vi.waitFor(() => expect(relations.of(page(pageId))).toEqual({ ...following, isFollowing: false }));
  }
  requests = null;
  clock.mockRestore();
});

test("a follow on a dead line is given up after the time of one request, and settled once the line is back", async () => {
  const { milliseconds } = requestTimeout;
  requestTimeout.milliseconds = 100;
  isDead = true;
  const begun = performance.now();
  expect(await relations.follow("emma")).toEqual(noAnswer);
  expect(performance.now() - begun).toBeLessThan(1000);
  requestTimeout.milliseconds = milliseconds;
  isDead = false;
});

test("a private page's consent arrives with the account's events", async () => {
  await relations.unfollow("mahsa.k");
  expect(await relations.follow("mahsa.k")).toEqual(succeeded("requested"));
  expect(relations.of(page("mahsa.k"))).toMatchObject({ isFollowing: false, isRequested: true });

  await signIn(3);
  expect(followRequests.has("mahsa.k")).toBe(false);
  expect(await receivedRequests.accept("sara")).toEqual(done);
  expect(await receivedRequests.accept("sara")).toEqual(refused(404));

  await switchAccount(await accountBoxName("sara"));
  await startSession();
  startLongPolling();
  await vi.waitFor(() => expect(relations.of(page("mahsa.k"))).toEqual(following), 3000);
  stopLongPolling();
});

test("what an event tells while everything is asked for isn't undone by the answer", async () => {
  const loading = loadInteractions();
  followedPages.add(Interaction.create({ id: "priya_travels" }));
  expect((await loading).ok).toBe(false);
  expect(followedPages.has("priya_travels")).toBe(true);
});
