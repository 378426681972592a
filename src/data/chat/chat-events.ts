import { Notifier } from "~/core/notifier";
import { api } from "~/core/server-address";
import { box, session } from "../account/session";
import { type EventFeed, secondsOr } from "../events/event-feed";
import type { ServerEvent } from "../events/server-event";
import { ChatMessage, type Conversation } from "./chat";
import { peerOf } from "./chat-id";
import { addMessage, chatCursor, dropMessage, messagesWith } from "./chat-store";
import { directChats, newDirectChat, newestFirst } from "./direct-chats";

export type ChatEvent = Extract<ServerEvent, { type: `dc.${string}` }>;
type Of<Name extends ChatEvent["type"]> = Extract<ChatEvent, { type: Name }>;

/** Told the chat events of each answer, in their order, once the stored chats are up to date. */
export const chatEventsApplied = new Notifier<readonly ChatEvent[]>([]);

const isChatEvent = (event: ServerEvent): event is ChatEvent => event.type.startsWith("dc.");

function newMessage(event: Of<"dc.newMessage">): void {
  const { body, chatId, sender, creationTimestamp, creationTimestampUuid, profilePictureLink } = event;
  const me = session().userName;
  const peer = peerOf(chatId, me);
  const known = box().get(messagesWith(peer));
  if (!known.some((message) => message.creationTimestampUuid === creationTimestampUuid)) {
    addMessage(
      ChatMessage.create({ creationTimestamp, creationTimestampUuid, encryptedBody: body, sender }),
      peer,
    );
  }

  const isMine = sender === me;
  const last = { chatId, lastMessage: body, lastMessageBy: sender, lastMessageTimestamp: creationTimestamp };
  directChats.change((chats) => {
    // An empty list hasn't been loaded yet: one entry would pass for all of it.
    if (chats.length === 0) return chats;
    const chat = chats.find((one) => one.peer?.pageId === peer);
    if (!chat)
      return [newDirectChat(peer, profilePictureLink, { ...last, unreadCount: isMine ? 0 : 1 }), ...chats];
    if ((creationTimestamp ?? 0) <= (chat.lastMessageTimestamp ?? 0)) return chats;
    const next: Conversation = { ...chat, ...last };
    if (!isMine) {
      next.lastSeenTimestamp = creationTimestamp;
      next.unreadCount = (chat.unreadCount ?? 0) + 1;
      if (profilePictureLink && chat.peer)
        next.peer = { ...chat.peer, links: { ...chat.peer.links, profilePicture: profilePictureLink } };
    }
    return [next, ...chats.filter((one) => one !== chat)];
  });
}

function seenMessage({ chatId, sender, seenTimestamp }: Of<"dc.seenMessage">): void {
  const me = session().userName;
  directChats.changeOf(peerOf(chatId, me), () =>
    sender === me ? { unreadCount: 0 } : { chatId, lastSeenTimestamp: seenTimestamp },
  );
}

function deleteMessage(event: Of<"dc.deleteMessage">): void {
  const me = session().userName;
  const peer = peerOf(event.chatId, me);
  const wasOpened = box().get(messagesWith(peer)).length > 0;
  const [newest] = dropMessage(event.creationTimestampUuid, peer);
  directChats.change((chats) =>
    newestFirst(
      chats.flatMap((chat) => {
        if (chat.peer?.pageId !== peer) return chat;
        // A conversation that was never opened here may hold more: only its preview is in doubt.
        if (!wasOpened) return { ...chat, lastMessage: null };
        if (!newest?.encryptedBody) return [];
        const unreadCount = chat.unreadCount ?? 0;
        return {
          ...chat,
          chatId: event.chatId,
          lastMessageBy: newest.sender,
          lastMessage: newest.encryptedBody,
          lastMessageTimestamp: event.creationTimestamp,
          unreadCount: event.sender === me ? unreadCount : Math.max(0, unreadCount - 1),
        };
      }),
    ),
  );
}

function deleteDirectChat({ chatId }: Of<"dc.deleteDirectChat">): void {
  const peer = peerOf(chatId, session().userName);
  directChats.change((chats) => chats.filter((chat) => chat.peer?.pageId !== peer));
}

/** Messages, seen marks and deletions, in all conversations of the account. */
export const chatEvents: EventFeed = {
  url: () => api`me/direct-chat/events?isRealTime=${directChats.isChatTabShown}`,
  cursor: chatCursor,
  startAfter: 5,
  tellsOwnActs: true,
  apply(event) {
    switch (event.type) {
      case "dc.newMessage":
        return newMessage(event);
      case "dc.seenMessage":
        return seenMessage(event);
      case "dc.deleteMessage":
        return deleteMessage(event);
      case "dc.deleteDirectChat":
        return deleteDirectChat(event);
    }
  },
  announce: (events) => chatEventsApplied.set(events.filter(isChatEvent)),
  pauseAfter: (answer) =>
    directChats.isChatTabShown
      ? secondsOr(answer.nextReqDelayRealTime, 10)
      : secondsOr(answer.nextReqDelayNormal, 120),
  async startOver() {
    directChats.forget();
    directChats.forgotten.notify();
    return true;
  },
};
