import { Notifier } from "~/core/notifier";
import { box } from "../account/session";
import { Page } from "../people/page";
import { Conversation } from "./chat";
import { chatCursor, directChatList, directChatMore, messagesWith } from "./chat-store";

/** The peer whose conversation is open; its messages count as read. */
let openChatUser = "";
let isChatTabShown = false;

/** The stored chat list, and the unread messages that the chat tab shows. */
export const directChats = {
  changed: new Notifier<void>(undefined),
  /** Told when the server made the app forget the list: it is to be loaded anew. */
  forgotten: new Notifier<void>(undefined),

  /** Whether messages have come in since the chat tab was last on show. */
  hasNewMessage: false,

  get all(): readonly Conversation[] {
    return box().get(directChatList);
  },

  get unreadCount(): number {
    const waiting = directChats.all.filter(({ peer }) => peer?.pageId !== openChatUser);
    return waiting.reduce((sum, { unreadCount }) => sum + (unreadCount ?? 0), 0);
  },

  get isChatTabShown(): boolean {
    return isChatTabShown;
  },

  /** All changes of the list go through here, each in one step. */
  change(change: (chats: Conversation[]) => Conversation[]): void {
    const before = directChats.unreadCount;
    box().update(directChatList, change);
    if (directChats.unreadCount > before && !isChatTabShown) directChats.hasNewMessage = true;
    directChats.changed.notify();
  },

  /** Changes the entry of one peer, where there is one. */
  changeOf(pageId: string, change: (chat: Conversation) => Partial<Conversation>): void {
    directChats.change((chats) =>
      chats.map((chat) => (chat.peer?.pageId === pageId ? { ...chat, ...change(chat) } : chat)),
    );
  },

  /** With an empty name no conversation is open. */
  setOpenChatUser(pageId: string): void {
    openChatUser = pageId;
    directChats.changed.notify();
  },

  setChatTabShown(isShown: boolean): void {
    isChatTabShown = isShown;
    if (isShown) directChats.hasNewMessage = false;
    directChats.changed.notify();
  },

  /** Forgets every conversation and how far the feed of chat events was read. */
  forget(): void {
    for (const { peer } of directChats.all) if (peer?.pageId) box().delete(messagesWith(peer.pageId));
    for (const { key } of [directChatMore, chatCursor.offset, chatCursor.timestamp]) box().delete({ key });
    directChats.change(() => []);
  },
};

export const newestFirst = (chats: readonly Conversation[]): Conversation[] =>
  chats.toSorted((one, other) => (other.lastMessageTimestamp ?? 0) - (one.lastMessageTimestamp ?? 0));

/** The entry of a conversation that the server hasn't listed yet. */
export const newDirectChat = (
  pageId: string,
  profilePicture: string | null,
  known: Partial<Conversation>,
): Conversation =>
  Conversation.create({
    unreadCount: 0,
    lastSeenTimestamp: 0,
    chatType: 0,
    peer: Page.create({
      pageId,
      title: "",
      links: { profilePicture: profilePicture ?? "" },
    }),
    ...known,
  });
