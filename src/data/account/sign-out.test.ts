import { beforeAll, expect, test, vi } from "vitest";
import { done, refused } from "~/core/outcome";
import { database } from "~/platform/database";
import { connectToSampleNetwork, signIn, tokenOf } from "../../../tests/network";
import { ChatMessage } from "../chat/chat";
import { conversations } from "../chat/conversations";
import { themeSetting } from "../settings/settings";
import { Box } from "../store/box";
import { KeptDraft } from "../uploads/kept-draft";
import { accountBoxName, listAccounts } from "./accounts";
import { drafts } from "./drafts";
import { followRequests } from "./interaction-sets";
import { accountChanged, box, installAccount, session, startSession } from "./session";
import { hasUnsent, signOut } from "./sign-out";

let status = 0;
const restarted = vi.fn();

beforeAll(async () => {
  vi.stubGlobal("navigator", {});
  vi.stubGlobal("caches", { delete: async () => true });
  connectToSampleNetwork(({ url }) =>
    status && url.includes("auth/logout") ? new Response("", { status }) : undefined,
  );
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
});
