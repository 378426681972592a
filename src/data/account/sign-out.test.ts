import { beforeAll, expect, test, vi } from "vitest";
import { done, refused } from "~/core/outcome";
import { wait } from "~/core/wait";
import { database } from "~/platform/database";
import { connectToSampleNetwork, type Pass, signIn, tokenOf } from "../../../tests/network";
import { ChatMessage } from "../chat/chat-records";
import { chats } from "../chat/chat-requests";
import { conversations } from "../chat/conversations";
import { messagesOnTheirWay } from "../chat/messages-on-their-way";
import type { SentText } from "../chat/sent-messages";
import { accountBoxName, listAccounts } from "../session/accounts";
import { accountChanged, box, installAccount, session, startSession, themeSetting } from "../session/session";
import { Box } from "../store/box";
import { KeptDraft } from "../uploads/kept-draft";
import { drafts } from "./drafts";
import { followRequests } from "./interaction-sets";
import { hasUnsent, signOut } from "./sign-out";

let status = 0;
let isBusy = false;
const restarted = vi.fn();

let reached = 0;
/** The server has what was sent, and the phone doesn't learn of that. */
const staySilent = (pass: Pass) =>
  pass().then(() => {
    reached++;
    return new Promise<never>(() => {});
  });

beforeAll(async () => {
  vi.stubGlobal("navigator", {});
  vi.stubGlobal("caches", { delete: async () => true });
  connectToSampleNetwork(({ url, method }, pass) => {
    if (isBusy) return new Response("", { status: 503 });
    if (method === "POST" && url.endsWith("/msg")) return staySilent(pass);
    return status && url.includes("auth/logout") ? new Response("", { status }) : undefined;
  });
  accountChanged.listen(restarted);
  await startSession();
});

/** Both know emma, and write to her. */
async function signInAndWrite(number: number, message: string): Promise<void> {
  await signIn(number);
  await startSession();
  const { store, take } = conversations();
  await store.opened;
  take("emma", [
    ChatMessage.create({ encryptedBody: message, creationTimestampUuid: "a", creationTimestamp: 1 }),
  ]);
}
async function written() {
  const { store } = conversations();
  await store.opened;
  return store.messages("emma").map(({ encryptedBody }) => encryptedBody);
}

test("the next account takes over with its own chats, and nothing is left of the old one", async () => {
  await signInAndWrite(1, "from sara");
  await signInAndWrite(2, "from omid");
  followRequests.add("mahsa.k");
  box().put(themeSetting, "light");

  restarted.mockClear();
  expect(await signOut()).toEqual(done);
  expect(restarted).toHaveBeenCalledOnce();
  await startSession();
  expect(session().userName).toBe("sara");
  expect(await written()).toEqual(["from sara"]);
  expect((await listAccounts()).map(({ userName }) => userName)).toEqual(["sara"]);
  // Only how the app looked to omid.
  expect((await Box.open(await accountBoxName("omid"))).keys()).toEqual([themeSetting.key]);
});

test("a refusal leaves all as it is; a server that knows the session no longer doesn't", async () => {
  status = 500;
  restarted.mockClear();
  expect(await signOut()).toEqual(refused(500));
  expect([session().userName, await written()]).toEqual(["sara", ["from sara"]]);
  expect(restarted).not.toHaveBeenCalled();

  box().put(themeSetting, "light");
  status = 403;
  expect(await signOut()).toEqual(done);
  await startSession();
  expect(session().hasToken).toBe(false);
  expect(await written()).toEqual([]);
  expect(box().get(themeSetting)).toBe("light");
});

test("a sign-out deletes all that its user has in the making, and says so before", async () => {
  status = 0;
  await installAccount(tokenOf("emma"), "", () => {});
  for (const kind of ["post", "story", "duet"] as const) {
    const draft = new KeptDraft(kind);
    expect(await hasUnsent()).toBe(false);
    await draft.keep({ items: [new Blob(["film"])] });
    expect(await hasUnsent()).toBe(true);
    await draft.remove();
    await new KeptDraft(kind).keep({ items: [new Blob(["film"])] });
    await signOut();
    expect(await (await database()).count("uploads")).toBe(0);
    await startSession();
    await installAccount(tokenOf("emma"), "", () => {});
  }
  drafts.put("chat omid", "Half a th");
  expect(await hasUnsent()).toBe(true);
  await signOut();
  await startSession();
});

test("whoever takes a message back and signs out leaves nothing of it with the other one", async () => {
  await signIn(3);
  await conversations().of("emma").say("Regretted");
  await vi.waitFor(() => expect(reached).toBe(1));
  const { removeMessage } = chats;
  vi.spyOn(chats, "removeMessage").mockImplementation(async (...which) => {
    await wait(0.5);
    return removeMessage(...which);
  });
  const [message] = messagesOnTheirWay();
  message!.close();
  expect(await hasUnsent()).toBe(false);
  expect(await signOut()).toEqual(done);
  await startSession();
  await signIn(4);
  const there = await chats.loadMessages("mahsa.k");
  expect(there.ok).toBe(true);
  expect(JSON.stringify(there)).not.toContain((message!.payload as SentText).encryptedBody);
});

test("whoever can't log out keeps what is on its way", async () => {
  await conversations().of("omid").say("Not lost");
  isBusy = true;
  expect(await signOut()).toEqual(refused(503));
  isBusy = false;
  expect(messagesOnTheirWay()).toHaveLength(1);
});
