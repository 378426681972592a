import { setImmediate } from "node:timers/promises";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { done, noAnswer, refused } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork, loseRequest, type Pass, signIn } from "../../../tests/network";
import { chatEvents } from "../events/chat-events";
import { startLongPolling, stopLongPolling } from "../events/long-polling";
import { as, request } from "../http/request";
import { relations } from "../people/relations";
import { accountBoxName } from "../session/accounts";
import { session, startSession, switchAccount } from "../session/session";
import { encrypt, messageKey } from "./chat-cipher";
import { chatIdOf } from "./chat-id";
import { ChatMessage } from "./chat-records";
import { chats } from "./chat-requests";
import { type Conversations, conversations } from "./conversations";
import type { LiveChat } from "./live-chat";
import { setChatTabShown, unreadChats } from "./unread-chats";

let answer: (request: Request, pass: Pass) => Response | Promise<Response> | undefined;
let asked: string[] = [];

async function say(sender: string, content: string): Promise<ChatMessage> {
  const body = await encrypt({ type: "text", content }, await messageKey(sender, chatIdOf("sara", "omid")));
  const sent = await chats.send(sender === "sara" ? "omid" : "sara", body);
  if (!sent.ok) throw new Error("The message was refused.");
  return sent.value;
}

async function goTo(userName: string): Promise<Conversations> {
  stopLongPolling();
  await switchAccount(await accountBoxName(userName));
  await startSession();
  const account = conversations();
  await account.start();
  return account;
}

const texts = ({ state }: LiveChat) => state.value.messages.map(({ content }) => content);
const rowOf = (account: Conversations, peer: string) => account.store.row(peer)!;
/** Opens a conversation, and resolves when its messages are there. */
async function open(account: Conversations, peer: string): Promise<[LiveChat, close: () => void]> {
  const chat = account.of(peer);
  const close = chat.open();
  await vi.waitFor(() => expect(chat.state.value).toMatchObject({ isLoaded: true, isBusy: false }));
  return [chat, close];
}
const expectPreview = (account: Conversations, peer: string, content: string) =>
  vi.waitFor(() => expect(account.preview(rowOf(account, peer)).value?.content).toBe(content));

beforeAll(async () => {
  chatEvents.startAfter = () => 0;
  connectToSampleNetwork((request, pass) => {
    asked.push(`${request.method} ${new URL(request.url).pathname.replace(/.*direct-chat/, "")}`);
    return answer(request, pass);
  });
  answer = () => undefined;
  await startSession();
  await signIn(2);
  await signIn(1);
});
beforeEach(() => {
  answer = () => undefined;
  asked = [];
  setChatTabShown(false);
});

test("what the other one says and takes back shows here, whether or not the conversation is open", async () => {
  const sara = await goTo("sara");
  const [chat, close] = await open(sara, "omid");
  close();
  const before = unreadChats.value.count;
  const earlier = texts(chat);
  expect(earlier.length).toBeGreaterThan(2);

  await goTo("omid");
  await say("omid", "سلام 👋");
  const deleted = await say("omid", "x".repeat(100_000));
  for (const _ of ["once", "again"])
    expect(await chats.removeMessage("sara", deleted.creationTimestampUuid!, "omid")).toEqual(done);

  // Where the phone has no connection, it learns by events alone.
  answer = ({ url }) => (url.includes("events") ? undefined : loseRequest());
  const again = await goTo("sara");
  expect(unreadChats.value.count).toBe(before);
  startLongPolling();
  await vi.waitFor(() => expect(unreadChats.value).toEqual({ count: before + 1, hasNew: true }), 3000);
  expect(again.rows.value[0]).toBe(rowOf(again, "omid"));
  await expectPreview(again, "omid", "سلام 👋");

  const [shown, closeAgain] = await open(again, "omid");
  // The newest ones come first.
  await shown.loadOlder();
  await vi.waitFor(() => expect(texts(shown).length).toBeGreaterThan(earlier.length));
  expect(texts(shown)).toEqual([...earlier, "سلام 👋"]);
  expect(unreadChats.value.count).toBe(before);
  closeAgain();
  stopLongPolling();
});

test("an answer that doesn't hold the newest message yet takes it from nobody", async () => {
  const sara = await goTo("sara");
  const [chat, close] = await open(sara, "omid");
  const earlier = await chats.loadMessages("omid");
  sara.take("omid", [await say("sara", "Just now")]);
  vi.spyOn(chats, "loadMessages").mockResolvedValueOnce(earlier);
  expect(await chat.refresh()).toEqual(done);
  expect(texts(chat)).toContain("Just now");
  close();
});

test("what comes is seen by whoever stands at the end, and only counted for who reads older messages", async () => {
  const sara = await goTo("sara");
  const [chat, close] = await open(sara, "omid");
  const start = Date.now() + 1000;
  const hear = async (content: string, later: number, sender = "omid") => {
    const encryptedBody = await encrypt({ type: "text", content }, await messageKey(sender, "omid,sara"));
    const message = {
      encryptedBody,
      creationTimestamp: start + later,
      creationTimestampUuid: content,
      sender,
    };
    for (const _ of ["once", "again"]) sara.take("omid", [ChatMessage.create(message)]);
    await vi.waitFor(() => expect(texts(chat)).toContain(content));
  };
  asked = [];
  await hear("one", 1);
  expect(asked).toEqual(["POST /omid/seen"]);
  chat.setAtEnd(false);
  await hear("two", 2);
  // The two wrote at the same time.
  await hear("mine", 4, "sara");
  await hear("three", 3);
  expect(chat.state.value.newCount).toBe(2);
  expect(asked).toHaveLength(1);
  expect(rowOf(sara, "omid").unreadCount).toBe(2);
  sara.store.drop("omid", "two");
  expect(chat.state.value.newCount).toBe(1);
  chat.setAtEnd(true);
  expect(chat.state.value.newCount).toBe(0);
  expect(rowOf(sara, "omid").unreadCount).toBe(0);
  await vi.waitFor(() => expect(asked).toEqual(["POST /omid/seen", "POST /omid/seen"]));

  close();
});

test("a chat that another device has begun shows whom it is with", async () => {
  const sara = await goTo("sara");
  const chatId = chatIdOf("sara", "emma");
  const body = await encrypt({ type: "text", content: "Hi" }, await messageKey("sara", chatId));
  const sent = await chats.send("emma", body);
  if (!sent.ok) throw new Error("The message was refused.");
  const event = { ...sent.value, type: "dc.newMessage", chatId, body, profilePictureLink: null } as const;
  // Hundreds may have written overnight: what the events tell of them has to do.
  chatEvents.apply({ ...event, chatId: chatIdOf("sara", "stranger"), sender: "stranger" });
  chatEvents.apply(event);
  await vi.waitFor(() => expect(rowOf(sara, "emma").peer?.title).toContain("Emma"));
  expect(asked).not.toContain("GET /stranger/msg");
});

test("who answers a story, or whose message goes out late, may have read nothing", async () => {
  await goTo("omid");
  const said = await say("omid", "Are you there?");
  const sara = await goTo("sara");
  const { unreadCount } = rowOf(sara, "omid");
  expect(unreadCount).toBeGreaterThan(0);
  sara.take("omid", [await say("sara", "About your story")]);
  expect(rowOf(sara, "omid").unreadCount).toBe(unreadCount);
  await sara.list.refresh();
  expect(rowOf(sara, "omid").unreadCount).toBe(unreadCount);
  const omid = await goTo("omid");
  expect(rowOf(omid, "sara").lastSeenTimestamp).toBeLessThan(said.creationTimestamp!);
});

test.each([
  ["nothing", 0],
  ["more", 1],
])("what was read without a connection stays read, where %s has come since", async (_, newCount) => {
  await goTo("omid");
  await say("omid", "Where are you?");
  const offline = await goTo("sara");
  expect(rowOf(offline, "omid").unreadCount).toBeGreaterThan(0);
  answer = loseRequest;
  const close = offline.of("omid").open();
  await vi.waitFor(() => expect(rowOf(offline, "omid").unreadCount).toBe(0));
  close();

  answer = () => undefined;
  await goTo("omid");
  if (newCount > 0) await say("omid", "Hello?");
  const sara = await goTo("sara");
  expect(rowOf(sara, "omid").unreadCount).toBe(0);
  asked = [];
  for (const _ of ["once", "again"]) await sara.tellRead();
  expect(rowOf(sara, "omid").unreadCount).toBe(newCount);
  // The writer would take the new one for seen, too.
  expect(asked.filter((request) => request === "POST /omid/seen")).toHaveLength(1 - newCount);
  const [, closeAgain] = await open(sara, "omid");
  await vi.waitFor(() => expect(sara.store.readUntold).toEqual([]));
  closeAgain();
  await sara.list.refresh();
  expect(rowOf(sara, "omid").unreadCount).toBe(0);
});

test("a page that holds no messages but names a next one leads on to that", async () => {
  const sara = await goTo("sara");
  const messages = ["new", "old"].map((id, index) => ({
    creationTimestamp: 2 - index,
    creationTimestampUuid: id,
    sender: "omid",
    encryptedBody: null,
  }));
  const pages: Record<string, object[]> = {
    "": [],
    a: messages.slice(0, 1),
    new: [],
    c: messages.slice(1),
    old: [],
  };
  const next: Record<string, string> = { "": "a", a: "b", new: "c", c: "d", old: "old" };
  answer = ({ url, method }) => {
    if (method !== "GET" || !url.includes("/omid/msg")) return;
    const token = new URL(url).searchParams.get("nextToken") ?? "";
    const href = `${url.split("?")[0]}?nextToken=${next[token]}{&pageSize}`;
    return Response.json({ messages: pages[token], links: [{ rel: "more", href }] });
  };
  sara.store.empty("omid");
  const [chat, close] = await open(sara, "omid");
  const ids = () => chat.state.value.messages.map(({ id }) => id);
  expect(ids()).toEqual(["new"]);
  expect(await chat.loadOlder()).toEqual(done);
  expect(ids()).toEqual(["old", "new"]);
  expect(await chat.loadOlder()).toEqual(done);
  expect(chat.state.value).toMatchObject({ hasOlder: false, isBusy: false });
  close();
});

/** A conversation of `count` messages on the server, of which each answer holds 40. */
async function longChat(count: () => number): Promise<void> {
  const key = await messageKey("omid", "omid,sara");
  const all = await Promise.all(
    Array.from({ length: 600 }, async (_, index) => ({
      creationTimestamp: index + 1,
      creationTimestampUuid: `m${index + 1}`,
      sender: "omid",
      encryptedBody: await encrypt({ type: "text", content: String(index + 1) }, key),
    })),
  );
  answer = ({ url, method }) => {
    if (method !== "GET" || !url.includes("/omid/msg")) return;
    const token = new URL(url).searchParams.get("nextToken");
    const end = token ? Number(token.slice(1)) - 1 : count();
    const start = Math.max(0, end - 40);
    return Response.json({
      messages: all.slice(start, end).reverse(),
      contentUrl: "https://media.example/chats",
      links: start > 0 ? [{ rel: "more", href: "…{?nextToken}" }] : [],
    });
  };
}
const upTo = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => String(first + index));

test("older messages come page by page, and the newest 200 are there without a connection", async () => {
  let count = 300;
  await longChat(() => count);
  const sara = await goTo("sara");
  sara.store.empty("omid");
  const [chat, close] = await open(sara, "omid");
  expect(texts(chat)).toEqual(upTo(261, 300));
  while (chat.state.value.hasOlder) expect(await chat.loadOlder()).toEqual(done);
  await vi.waitFor(() => expect(texts(chat)).toEqual(upTo(1, 300)));
  close();

  const server = answer;
  count = 401;
  const loaded = await chats.loadMessages("omid");
  const newest = (loaded.ok && loaded.value.messages[0]) as ChatMessage;
  answer = loseRequest;
  const offline = await goTo("sara");
  const [kept, closeKept] = await open(offline, "omid");
  while ((await kept.loadOlder()).ok);
  await vi.waitFor(() => expect(texts(kept)).toEqual(upTo(101, 300)));
  expect(kept.state.value.failure).toEqual(noAnswer);
  closeKept();

  // So many have come meanwhile that the kept ones don't join the first page.
  count = 400;
  const next = await goTo("sara");
  answer = (request, pass) => {
    const reply = server(request, pass);
    // One more comes while the answer is on its way.
    if (reply && count === 400) next.take("omid", [newest]);
    return reply;
  };
  const [later] = await open(next, "omid");
  expect(texts(later)).toEqual(upTo(361, 401));
  await later.loadOlder();
  expect(texts(later)).toEqual(upTo(321, 401));
});

test("all that is kept can be read while the newest are awaited, and none is missing between them", async () => {
  let count = 300;
  await longChat(() => count);
  const sara = await goTo("sara");
  sara.store.empty("omid");
  const [, close] = await open(sara, "omid");
  close();

  count = 400;
  const server = answer;
  let release = () => {};
  answer = (request, pass) => {
    const reply = server(request, pass);
    if (!reply || request.url.includes("nextToken")) return reply;
    return new Promise((resolve) => {
      release = () => resolve(reply);
    });
  };
  const next = await goTo("sara");
  const chat = next.of("omid");
  const closeNext = chat.open();
  await vi.waitFor(() => expect(chat.state.value.isLoaded).toBe(true));
  // The second page comes from the server.
  for (const first of [261, 221]) {
    await chat.loadOlder();
    await vi.waitFor(() => expect(texts(chat)).toEqual(upTo(first, 300)));
  }
  release();
  await vi.waitFor(() => expect(texts(chat)).toEqual(upTo(361, 400)));
  await chat.loadOlder();
  await vi.waitFor(() => expect(texts(chat)).toEqual(upTo(321, 400)));
  closeNext();
});

test("deleting the last message, or the whole history, leaves a mark that both apps can read", async () => {
  const sara = await goTo("sara");
  sara.store.empty("omid");
  const [chat, close] = await open(sara, "omid");
  for (const message of chat.state.value.messages) expect(await chat.remove(message)).toEqual(done);
  expect(texts(chat)).toEqual([]);
  await expectPreview(sara, "omid", "[tavlo.deleted_by_self]()");

  sara.take("omid", [await say("sara", "oops")]);
  await vi.waitFor(() => expect(texts(chat)).toEqual(["oops"]));
  expect(await chat.clearHistory()).toEqual(done);
  expect(texts(chat)).toEqual([]);
  await expectPreview(sara, "omid", "[tavlo.cleared_history]()");
  close();

  for (const _ of ["once", "again"]) expect(await sara.remove("omid")).toEqual(done);
  expect(sara.store.row("omid")).toBeUndefined();
  expect(JSON.stringify(await chats.load())).not.toContain("omid,sara");
});

test.each([
  ["nothing", []],
  ["more", ["Still there?"]],
])("what was cleared on another phone is gone here, too, where %s was said since", async (_, since) => {
  const sara = await goTo("sara");
  const told = await Promise.all(Array.from({ length: 20 }, (_, index) => say("sara", String(index))));
  sara.take("omid", told);
  const [chat, close] = await open(sara, "omid");
  expect(texts(chat).length).toBeGreaterThan(0);
  close();
  expect(await chats.clearHistory("omid")).toEqual(done);
  const news = await Promise.all(since.map((words) => say("sara", words)));
  // The phone was off meanwhile: it loads the list, and hears of the rest after that.
  await sara.list.refresh();
  sara.take("omid", news);
  const [, closeAgain] = await open(sara, "omid");
  await vi.waitFor(() => expect(texts(chat)).toEqual(since));
  closeAgain();
  await sara.remove("omid");
});

test("a chat that the other one deletes while it is open begins anew with their picture", async () => {
  const sara = await goTo("sara");
  const { pageId, links } = sara.rows.value.find(({ peer }) => peer?.links.profilePicture)!.peer!;
  const [, close] = await open(sara, pageId!);
  sara.store.remove(pageId!);
  expect(sara.store.newRow(pageId!).peer!.links).toEqual(links);
  close();
});

test("the server's own messages can be read, and their files lie where chat media lie", async () => {
  const sara = await goTo("sara");
  const body = new FormData();
  body.append("content", new Blob(["%PDF-1.7"]), "file.name");
  body.append("metadata", JSON.stringify({ contentType: "pdf" }));
  const sent = await request({
    method: "POST",
    url: api`me/direct-chat/omid/mmsg`,
    body,
    read: as(ChatMessage),
  });
  const message = (sent.ok && sent.value) as ChatMessage;
  const changed = message.encryptedBody!.replace(/^./, (first) => (first === "A" ? "B" : "A"));
  const [chat, close] = await open(sara, "omid");
  sara.take("omid", [{ ...message, encryptedBody: changed, creationTimestampUuid: "changed" }]);
  await vi.waitFor(() => expect(chat.state.value.messages).toHaveLength(2));
  const [file, broken] = chat.state.value.messages;
  expect(file).toMatchObject({ type: "application/pdf", isOwn: true, details: { contentType: "pdf" } });
  expect(broken).toMatchObject({ type: "", content: "" });
  const address = chat.addressOf(file!)!;
  expect(await (await fetch(address)).text()).toBe("%PDF-1.7");
  close();
});

test("the path of a file follows the address of chat media directly, and leads nowhere else", async () => {
  const sara = await goTo("sara");
  const chat = sara.of("omid");
  const place = "https://media.example/chats";
  const cases: readonly (readonly [contentUrl: string, content: string, address: string | null])[] = [
    [`${place}/`, "1.jpeg", `${place}/1.jpeg`],
    [place, "/1.jpeg", `${place}/1.jpeg`],
    ["https://media.example", "/1.jpeg", "https://media.example/1.jpeg"],
    [`${place}?file=`, "a/1.jpeg", `${place}?file=a/1.jpeg`],
    [`${place}/`, "../posts/1", null],
    [place, "/..\\../posts/1", null],
    ["https://media.example", ".evil.example/1", null],
    ["https://media.example", "@evil.example/1", null],
    ["", "https://evil.example/1", null],
  ];
  for (const [contentUrl, content, address] of cases) {
    sara.store.contentUrl = contentUrl;
    expect(chat.addressOf({ content })).toBe(address);
  }
});

test("a list that was asked for before the user did something undoes none of it", async () => {
  const sara = await goTo("sara");
  const [seen, removed, unlisted] = sara.rows.value.map(({ peer }) => peer!.pageId!);
  sara.store.changeRow(seen!, { unreadCount: 3 });
  let release = () => {};
  answer = (request, pass) => {
    if (request.method !== "GET") return;
    const reply = pass();
    return new Promise((resolve) => {
      release = () => resolve(reply);
    });
  };
  const loading = sara.list.refresh();
  await vi.waitFor(() => expect(asked).toContain("GET "));
  await setImmediate();
  sara.store.changeRow(seen!, { unreadCount: 0 });
  await sara.remove(removed!);
  release();
  expect(await loading).toEqual(done);
  expect(rowOf(sara, seen!).unreadCount).toBe(0);
  expect(sara.store.row(removed!)).toBeUndefined();

  // Deleted on another device, with the event lost.
  answer = () => undefined;
  await chats.remove(unlisted!);
  await sara.list.refresh();
  expect(sara.store.row(unlisted!)).toBeUndefined();
});

test("a peer that is blocked here or elsewhere is so in the list", async () => {
  const sara = await goTo("sara");
  const { pageId } = sara.rows.value[0]!.peer!;
  relations.setBlocked({ pageId }, true);
  expect(rowOf(sara, pageId!).peer!.hasBlockedByUser).toBe(true);
});

test("what is refused in a chat signs nobody out", async () => {
  await goTo("sara");
  answer = () => new Response("", { status: 401 });
  expect(await chats.markSeen("omid")).toEqual(refused(401));
  expect(session().hasToken).toBe(true);
});
