/*
 * Runs two accounts against a fake server through 200 switches, with polling, a follow and an
 * upload under way, then checks what each account has stored. The server answers late and marks
 * its data with the account that asked, so a stray entry shows where it came from.
 * `accountChanged` begins a new session whose promise is kept in `restarting`; it must be awaited
 * after a switch before the session is read again.
 */
import { setTimeout as wait } from "node:timers/promises";
import { expect, test, vi } from "vitest";
import { askedBy, connectToSampleNetwork, tokenOf } from "../../../tests/network";
import { eventCursor } from "../account/event-cursor";
import { followedPages } from "../account/interaction-sets";
import { conversations } from "../chat/conversations";
import { chatEvents } from "../events/chat-events";
import { startLongPolling, stopLongPolling } from "../events/long-polling";
import { serverEvents } from "../events/server-events";
import { hasCookie } from "../http/headers";
import { request, signedOut } from "../http/request";
import { relations } from "../people/relations";
import { Box } from "../store/box";
import { accountBoxName } from "./accounts";
import { accountChanged, box, installAccount, session, startSession, switchAccount } from "./session";

/** Cursors of the two accounts lie far apart, and all else carries the account's name. */
const firstOffset: Record<string, number> = { sara: 1_000_000, omid: 2_000_000 };
/**
 * Counts the answers to both accounts, refusals included. It also feeds the offsets and message
 * times, so these rise from one answer to the next.
 */
let answered = 0;
/** The pages that each account follows, as the server knows it. */
const follows: Record<string, { id: string; creationTimestampUuid: string }[]> = { sara: [], omid: [] };

/** A slow server. Whoever has left by the time of the answer is told that the token is no good. */
async function answer(request: Request): Promise<Response> {
  const account = askedBy(request);
  const { pathname } = new URL(request.url);
  await wait(Math.random() * 5);
  answered++;
  // A request sent for sara and answered after the switch to omid ends here, before it can add to
  // `follows`.
  if (session().userName !== account) return new Response("", { status: 401 });
  const headers = { "x-phi": account, "x-app-set-cookie": `usrtr=${account}; Path=/` };
  const follow = (id: string) => {
    const made = { id, creationTimestampUuid: "a" };
    follows[account]!.push(made);
    return made;
  };
  if (pathname.endsWith("initial_state"))
    return Response.json({ followedPages: follows[account] }, { headers });
  // The ids contain spaces, so they arrive percent-encoded in the path.
  if (pathname.includes("/follow/page/"))
    return Response.json(follow(decodeURIComponent(pathname.split("/").at(-1)!)), { headers });
  // Any other path lands here, the upload included; its `read` takes nothing from this body.
  const event = pathname.endsWith("direct-chat/events")
    ? {
        event: "dc.newMessage",
        data: {
          chatId: [account, `friend of ${account}`].sort().join(","),
          sender: `friend of ${account}`,
          creationTimestampUuid: String(answered),
          creationTimestamp: answered,
        },
      }
    : {
        event: "pg.followPage",
        data: { pageId: follow(`${account} ${answered}`).id, creationTimestampUuid: "a" },
      };
  // With 412 answers sara gets 1_000_412, which the check at the end rounds down to 1_000_000.
  const body = {
    nextOffset: firstOffset[account]! + answered,
    nextReqDelayNormal: 0,
    nextReqDelayRealTime: 0,
    events: [{ deviceId: "other", ...event }],
  };
  return Response.json(body, { headers });
}

/** What an account works on when it is left. */
function work(account: string, round: number): void {
  startLongPolling();
  void relations.follow(`${account} by hand ${round}`);
  const body = new FormData();
  body.set("photo", new Blob([account]));
  void request({
    method: "POST",
    url: "/api/v1/upload",
    body,
    // Run after a switch, this would add the old account's page to the new account's list.
    read: () =>
      followedPages.add({ id: `${account} uploaded ${round}`, creationTimestampUuid: "", status: 0 }),
  });
}

test("200 switches under way put nothing of one account into the other", async () => {
  serverEvents.startAfter = () => 0;
  chatEvents.startAfter = () => 0;
  connectToSampleNetwork(answer);
  const told = vi.fn();
  signedOut.listen(told);
  let restarting = Promise.resolve();
  // `switchAccount` doesn't wait for the new session, so its promise is kept for the test to
  // await.
  accountChanged.listen(() => {
    restarting = startSession();
  });
  await startSession();
  // The guest's page goes on with omid; sara then comes beside an account, which restarts the
  // session and leaves her active for round 0.
  await installAccount(tokenOf("omid"), "", () => {});
  await installAccount(tokenOf("sara"), "", () => {});
  await restarting;

  for (let round = 0; round < 200; round++) {
    const [account, next] = round % 2 === 0 ? ["sara", "omid"] : ["omid", "sara"];
    expect(session().userName).toBe(account);
    work(account!, round);
    await wait(Math.random() * 8);
    await switchAccount(await accountBoxName(next!));
    await restarting;
  }
  stopLongPolling();
  // Longer than the slowest answer, which takes about 5 ms.
  await wait(20);

  // A 401 for an account that has already been left must sign nobody out.
  expect(told).not.toHaveBeenCalled();
  // More than two answers a round on average, so the checks below have something to look at.
  expect(answered).toBeGreaterThan(400);
  for (const [account, other] of [
    ["sara", "omid"],
    ["omid", "sara"],
  ] as const) {
    // From storage, as a new start finds it.
    const boxName = await accountBoxName(account);
    // An open box would be handed back from memory; closing flushes it and makes the next `open`
    // read storage.
    for (const name of [boxName, `${boxName}.chats`]) await (await Box.open(name)).close();
    await switchAccount(boxName);
    await restarting;
    expect(session().userName).toBe(account);
    expect(hasCookie()).toBe(true);
    expect(Math.floor(box().get(eventCursor.offset)! / 1_000_000) * 1_000_000).toBe(firstOffset[account]);
    // The first word of an id is its account: "sara by hand 3" gives "sara".
    const followed = followedPages.all.map(({ id }) => id!.split(" ")[0]);
    expect(followed.length).toBeGreaterThan(50);
    expect(new Set(followed)).toEqual(new Set([account]));
    const { store } = conversations();
    await store.opened;
    expect(store.messages(`friend of ${account}`).length).toBeGreaterThan(10);
    expect(store.messages(`friend of ${other}`)).toEqual([]);
  }
}, 60_000);
