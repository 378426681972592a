/*
 * Finds or begins the chat of two people, adds messages to it, marks it as seen and tells both
 * members of each change. chatOf alone stores nothing: a new chat enters world.chats only when say
 * is called with it.
 */
import { chatIdOf } from "./cipher";
import { tellOf } from "./events";
import type { Device } from "./mailbox";
import { avatarAddress } from "./views/page";
import type { Chat, ChatMessage, Person, World } from "./world";

/** The conversation of two people. It begins with its first message. */
export const chatOf = ({ chats }: World, one: Person, other: Person): Chat => {
  const id = chatIdOf(one.name, other.name);
  const fresh = { messages: [], seen: new Map(), cleared: new Map() };
  return chats.get(id) ?? { id, members: [one.name, other.name], ...fresh };
};

/** Tells both members what was done in their conversation. */
export function tellBoth(
  world: World,
  doer: Device,
  { members }: Chat,
  event: string,
  data: Parameters<typeof tellOf>[5],
): void {
  for (const name of members) tellOf(world, doer, "chat", name, event, data);
}

/** Adds a message and tells both sides. */
export function say(
  world: World,
  doer: Device,
  chat: Chat,
  sender: Person,
  encryptedBody: string,
): ChatMessage {
  // Times within a chat strictly rise. If the last message is at 1000 and the clock also says
  // 1000, the new one gets 1001.
  const at = Math.max(Date.now(), (chat.messages.at(-1)?.at ?? 0) + 1);
  const message = { uuid: crypto.randomUUID(), sender: sender.name, at, encryptedBody };
  world.chats.set(chat.id, chat);
  chat.messages.push(message);
  tellBoth(world, doer, chat, "dc.newMessage", (reader) => ({
    chatId: chat.id,
    sender: sender.name,
    body: encryptedBody,
    creationTimestamp: at,
    creationTimestampUuid: message.uuid,
    profilePictureLink: avatarAddress(reader, sender),
  }));
  return message;
}

/**
 * Replaces the person's earlier mark with the present time, and tells both members, the one who
 * has read included.
 */
export function markSeen(world: World, doer: Device, chat: Chat, { name }: Person): void {
  const seenTimestamp = Date.now();
  chat.seen.set(name, seenTimestamp);
  tellBoth(world, doer, chat, "dc.seenMessage", { chatId: chat.id, sender: name, seenTimestamp });
}
