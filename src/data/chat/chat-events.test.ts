import { beforeAll, expect, test, vi } from "vitest";
import { done, refused } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { accountBoxName } from "../account/accounts";
import { box, session, startSession, switchAccount } from "../account/session";
import { startLongPolling, stopLongPolling } from "../events/long-polling";
import { as, request } from "../http/request";
import { ChatMessage } from "./chat";
import { decryptText, encrypt, messageKey } from "./chat-cipher";
import { chatEvents, chatEventsApplied } from "./chat-events";
import { chatIdOf } from "./chat-id";
import { messagesWith } from "./chat-store";
import { chats } from "./chats";
import { directChats } from "./direct-chats";

const chatId = chatIdOf("sara", "omid");
let refusal = 0;

async function say(sender: string, content: string): Promise<ChatMessage> {
  const body = await encrypt({ type: "text", content }, await messageKey(sender, chatId));
  const sent = await chats.send(sender === "sara" ? "omid" : "sara", body);
  if (!sent.ok) throw new Error("The message was refused.");
  return sent.value;
}

async function read({ encryptedBody, sender }: ChatMessage): Promise<{ type: string; content: string }> {
  return JSON.parse(await decryptText(encryptedBody!, await messageKey(sender!, chatId)));
}

const chatWithOmid = () => directChats.all.find(({ peer }) => peer?.pageId === "omid")!;
const preview = () =>
  read(
    ChatMessage.create({ encryptedBody: chatWithOmid().lastMessage, sender: chatWithOmid().lastMessageBy }),
  );

async function goTo(userName: string): Promise<void> {
  await switchAccount(await accountBoxName(userName));
  await startSession();
}

beforeAll(async () => {
  chatEvents.startAfter = 0;
  connectToSampleNetwork(() => (refusal ? new Response("", { status: refusal }) : undefined));
  await startSession();
  await signIn(2);
  await signIn(1);
});

test("what the other one says and takes back reaches the stored chats", async () => {
  const page = await chats.load();
  const loaded = (page.ok && page.value.messages?.messages) || [];
  directChats.change(() => loaded.map((chat) => ({ ...chat, unreadCount: 0 })));
  await goTo("omid");
  const kept = await say("omid", "سلام 👋");
  const deleted = await say("omid", "x".repeat(100_000));
  for (const _ of ["once", "again"]) expect(await chats.removeMessage("sara", deleted)).toEqual(done);

  await goTo("sara");
  const told = vi.fn();
  chatEventsApplied.listen(told);
  startLongPolling();
  await vi.waitFor(() => expect(told).toHaveBeenCalledOnce(), 3000);
  stopLongPolling();
  expect(told.mock.calls[0]![0].map(({ type }: { type: string }) => type)).toEqual([
    "dc.newMessage",
    "dc.newMessage",
    "dc.deleteMessage",
  ]);
  expect(directChats.all[0]).toBe(chatWithOmid());
  expect(await preview()).toEqual({ type: "text", content: "سلام 👋" });
  expect(box().get(messagesWith("omid"))).toMatchObject([
    { creationTimestampUuid: kept.creationTimestampUuid },
  ]);
  expect(directChats.unreadCount).toBe(1);
  expect(directChats.hasNewMessage).toBe(true);
  directChats.setOpenChatUser("omid");
  expect(directChats.unreadCount).toBe(0);
});

test("deleting the only message leaves a mark that both apps can read", async () => {
  const message = await say("sara", "oops");
  box().put(messagesWith("omid"), [message]);
  expect(await chats.removeMessage("omid", message)).toEqual(done);
  expect(box().get(messagesWith("omid"))).toEqual([]);
  expect(await preview()).toEqual({ type: "text", content: "[tavlo.deleted_by_self]()" });
});

test("the server's own messages can be read, and no changed one", async () => {
  const body = new FormData();
  body.append("content", new Blob(["%PDF-1.7"]), "file.name");
  body.append("metadata", JSON.stringify({ contentType: "pdf" }));
  const url = api`me/direct-chat/omid/mmsg`;
  const sent = await request({ method: "POST", url, body, read: as(ChatMessage) });
  const message = (sent.ok && sent.value) as ChatMessage;
  expect(await read(message)).toMatchObject({ type: "application/pdf", metadata: { contentType: "pdf" } });
  const changed = message.encryptedBody!.replace(/^./, (first) => (first === "A" ? "B" : "A"));
  await expect(read({ ...message, encryptedBody: changed })).rejects.toThrow();
  await expect(read({ ...message, sender: "omid" })).rejects.toThrow();
});

test("a conversation is cleared, and deleted once", async () => {
  const messages = async () => {
    const page = await chats.loadMessages("omid");
    return page.ok ? page.value.messages.length : null;
  };
  expect(await messages()).toBeGreaterThan(0);
  expect(await chats.markSeen("omid")).toEqual(done);
  expect(await chats.clearHistory("omid")).toEqual(done);
  expect(await messages()).toBe(0);
  for (const _ of ["once", "again"]) expect(await chats.remove("omid")).toEqual(done);
  expect(JSON.stringify(await chats.load())).not.toContain(chatId);
});

test("what is refused in a chat signs nobody out", async () => {
  refusal = 401;
  expect(await chats.markSeen("omid")).toEqual(refused(401));
  expect(session().hasToken).toBe(true);
});
