import { api } from "~/core/server-address";
import { peerOf } from "../chat/chat-id";
import { ChatMessage } from "../chat/chat-records";
import { chatCursor } from "../chat/chat-store";
import { conversations } from "../chat/conversations";
import { areChatsWatched, chatsWanted } from "../chat/unread-chats";
import { session } from "../session/session";
import { type EventFeed, secondsOr } from "./event-feed";
import type { ServerEvent } from "./server-event";

type ChatEvent = Extract<ServerEvent, { type: `dc.${string}` }>;
type NewMessage = Extract<ChatEvent, { type: "dc.newMessage" }>;

const isChatEvent = (event: ServerEvent): event is ChatEvent => event.type.startsWith("dc.");

function takeNewMessage(peer: string, event: NewMessage): void {
  const { body, sender, creationTimestamp, creationTimestampUuid, profilePictureLink } = event;
  const { store, take, reloadRow } = conversations();
  const message = ChatMessage.create({
    ...{ creationTimestamp, creationTimestampUuid, sender, encryptedBody: body },
  });
  if (store.isOlder(peer, message)) return;
  const isListed = store.row(peer) !== undefined;
  take(peer, [message]);
  // The event doesn't tell whom the user has written to on another device.
  if (!isListed && sender !== peer) void reloadRow(peer);
  const page = store.row(peer)?.peer;
  if (sender !== peer || !profilePictureLink || !page) return;
  store.changeRow(peer, { peer: { ...page, links: { ...page.links, profilePicture: profilePictureLink } } });
}

function apply(event: ServerEvent): void {
  if (!isChatEvent(event)) return;
  const me = session().userName;
  const peer = peerOf(event.chatId, me);
  const { store, reloadRow } = conversations();
  switch (event.type) {
    case "dc.newMessage":
      takeNewMessage(peer, event);
      break;
    case "dc.seenMessage":
      store.changeRow(
        peer,
        event.sender === me ? { unreadCount: 0 } : { lastSeenTimestamp: event.seenTimestamp },
      );
      break;
    case "dc.deleteMessage":
      // Without another message here, only the server knows what the row is to show.
      if (!store.drop(peer, event.creationTimestampUuid ?? "") || store.messages(peer).length === 0)
        void reloadRow(peer);
      break;
    case "dc.deleteDirectChat":
      store.remove(peer);
  }
}

/** Messages, seen marks and deletions, in all conversations of the account. */
export const chatEvents: EventFeed = {
  url: () => api`me/direct-chat/events?isRealTime=${areChatsWatched()}`,
  box: () => conversations().store.opened,
  cursor: chatCursor,
  startAfter: () => (areChatsWatched() ? 0 : 5),
  wanted: chatsWanted.listen,
  tellsOwnActs: true,
  apply,
  pauseAfter: (answer) =>
    areChatsWatched()
      ? secondsOr(answer.nextReqDelayRealTime, 10)
      : secondsOr(answer.nextReqDelayNormal, 120),
  pauseAfterRefusal: 10,
  tellBefore: () => conversations().tellRead(),
  startOver: () => conversations().startOver(),
};
