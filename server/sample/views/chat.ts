import type { Reader } from "../access";
import { encrypt } from "../cipher";
import type { Chat, ChatMessage } from "../world";
import { pageView } from "./page";

/** Where the media of messages lie: their texts hold the rest of the address. */
export const chatMediaAddress = (reader: Reader): string => `${reader.media}/chats/`;

export const peerOf = ({ members }: Chat, name: string): string => members.find((member) => member !== name)!;

/** The messages that a member still has. */
export const messagesFor = ({ messages, cleared }: Chat, name: string): ChatMessage[] =>
  messages.filter(({ at }) => at > (cleared.get(name) ?? 0));

export const messageView = ({ uuid, sender, at, encryptedBody }: ChatMessage) => ({
  creationTimestamp: at,
  creationTimestampUuid: uuid,
  sender,
  encryptedBody,
  type: "text",
});

export const lastTime = (chat: Chat, name: string): number =>
  messagesFor(chat, name).at(-1)?.at ?? chat.cleared.get(name) ?? 0;

/** A row of the chat list. A cleared conversation stays, with a mark that only its owner reads. */
export function chatView(reader: Reader, chat: Chat) {
  const { name } = reader.person!;
  const peer = peerOf(chat, name);
  const messages = messagesFor(chat, name);
  const last = messages.at(-1);
  const cleared = () => encrypt({ type: "text", content: "[tavlo.cleared_history]()" }, chat.id, name);
  const seen = chat.seen.get(name) ?? 0;
  return {
    chatId: chat.id,
    peer: pageView(reader, peer),
    lastSeenTimestamp: chat.seen.get(peer) ?? 0,
    lastMessageTimestamp: lastTime(chat, name),
    lastMessageBy: last?.sender ?? name,
    lastMessage: last?.encryptedBody ?? cleared(),
    messageType: "text",
    unreadCount: messages.filter(({ sender, at }) => sender === peer && at > seen).length,
    chatType: 0,
    links: [],
  };
}
