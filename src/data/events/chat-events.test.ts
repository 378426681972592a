import { beforeAll, expect, test, vi } from "vitest";
import { ApiUrl } from "~/core/api-url";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { chatRepository } from "../api/chat-repository";
import { storyRepository } from "../api/story-repository";
import { build_secretKey, decryptText, encrypt } from "../chat-cipher";
import { chatIdOf } from "../chat-id";
import { directChats } from "../direct-chats";
import { as, request } from "../http/request";
import { Messages } from "../models/chat";
import { box, startSession, switchAccount } from "../session";
import { accountBoxName } from "../store/account-store";
import { messagesWith } from "../store/chat-store";
import { chatEvents, updateChatScreen } from "./chat-events";
import { startLongPolling, stopLongPolling } from "./long-polling";

const chatId = chatIdOf("sara", "omid");

async function say(sender: string, content: string): Promise<Messages> {
  const body = await encrypt({ type: "text", content }, await build_secretKey(sender, chatId));
  return (await storyRepository.replyStory(sender === "sara" ? "omid" : "sara", body))!;
}

async function read({ encryptedBody, sender }: Messages): Promise<{ type: string; content: string }> {
  return JSON.parse(await decryptText(encryptedBody!, await build_secretKey(sender!, chatId)));
}

const chatWithOmid = () => directChats.all.find(({ peer }) => peer?.pageId === "omid")!;
const preview = () =>
  read(Messages.create({ encryptedBody: chatWithOmid().lastMessage, sender: chatWithOmid().lastMessageBy }));

async function goTo(userName: string): Promise<void> {
  await switchAccount(accountBoxName(userName));
  await startSession();
}

beforeAll(async () => {
  chatEvents.startAfter = 0;
  connectToSampleNetwork();
  await startSession();
  await signIn(2);
  await signIn(1);
});

test("what the other one says and takes back reaches the stored chats", async () => {
  const page = await chatRepository.getDirectChat();
  directChats.change(() => page!.messages!.messages.map((chat) => ({ ...chat, unreadCount: 0 })));
  await goTo("omid");
  const kept = await say("omid", "سلام 👋");
  const deleted = await say("omid", "x".repeat(100_000));
  expect(await chatRepository.deleteMessage("sara", deleted)).toBe(true);
  expect(await chatRepository.deleteMessage("sara", deleted)).toBe(false);

  await goTo("sara");
  const told = vi.fn();
  updateChatScreen.listen(told);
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
  expect(await chatRepository.deleteMessage("omid", message)).toBe(true);
  expect(box().get(messagesWith("omid"))).toEqual([]);
  expect(await preview()).toEqual({ type: "text", content: "[tavlo.deleted_by_self]()" });
});

test("the server's own messages can be read, and no changed one", async () => {
  const body = new FormData();
  body.append("content", new Blob(["%PDF-1.7"]), "file.name");
  body.append("metadata", JSON.stringify({ contentType: "pdf" }));
  const message = await request({ method: "post", url: ApiUrl.sendMedia("omid"), body, read: as(Messages) });
  expect(await read(message!)).toMatchObject({ type: "application/pdf", metadata: { contentType: "pdf" } });
  const changed = message!.encryptedBody!.replace(/^./, (first) => (first === "A" ? "B" : "A"));
  await expect(read({ ...message!, encryptedBody: changed })).rejects.toThrow();
  await expect(read({ ...message!, sender: "omid" })).rejects.toThrow();
});
