import { foreignKey, storageKey } from "~/core/storage-keys";
import { box } from "../account/session";
import { integer, list, text } from "../record";
import { type Entry, entry } from "../store/box";
import { ChatMessage, Conversation } from "./chat";

/** The chat list: one entry for each conversation. Previews and messages are stored as they came, encrypted. */
export const directChatList = entry(storageKey("dbKeyDirectChat"), list(Conversation), []);
/** The address of the chat list's next page. */
export const directChatMore = entry(storageKey("dbKeyPageDirectChat"), text);
/** The address under which the media of chat messages lie. */
export const contentUrl = entry(storageKey("dbKeyContentUrl"), text, "");

/** How far the account has read a feed of events; both are absent before the first answer. */
export interface Cursor {
  offset: Entry<number | null>;
  timestamp: Entry<number | null>;
}
export const chatCursor: Cursor = {
  offset: entry(storageKey("dbKeyOffsetChat"), integer),
  timestamp: entry(storageKey("dbKeyTimestampChat"), integer),
};
export const eventCursor: Cursor = {
  offset: entry(storageKey("dbKeyOffsetEvent"), integer),
  timestamp: entry(storageKey("dbKeyTimestampEvent"), integer),
};

/** The messages of the conversation with a page, newest first. */
export const messagesWith = (peer: string) => entry(foreignKey(peer), list(ChatMessage), []);

export function addMessage(message: ChatMessage, peer: string): void {
  box().update(messagesWith(peer), (messages) => [message, ...messages]);
}

/** Adds a page of history behind what is stored. */
export function addHistory(page: readonly ChatMessage[], peer: string): void {
  box().update(messagesWith(peer), (messages) => [...messages, ...page]);
}

/** Gives the messages that are left. */
export function dropMessage(creationTimestampUuid: string | null, peer: string): ChatMessage[] {
  const stored = messagesWith(peer);
  const left = box()
    .get(stored)
    .filter((message) => message.creationTimestampUuid !== creationTimestampUuid);
  box().put(stored, left);
  return left;
}

/** What a message that is still being sent carries in place of its id. */
export const pendingMessageId = "-1";

/** Removes a message that was pending; one that has arrived at the same moment stays. */
export function dropPendingMessage(creationTimestamp: number, peer: string): void {
  box().update(messagesWith(peer), (messages) => {
    const sameTime = messages.filter((message) => message.creationTimestamp === creationTimestamp);
    const gone =
      sameTime.findLast((message) => message.creationTimestampUuid === pendingMessageId) ?? sameTime.at(-1);
    return messages.filter((message) => message !== gone);
  });
}
