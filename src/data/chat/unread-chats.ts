import { Notifier } from "~/core/notifier";

/** What the chat tab's button shows. It stands apart from the chats, for which the start has no room. */
interface UnreadChats {
  /** Messages that nobody has read yet, in all conversations but the one that is open. */
  readonly count: number;
  /** Whether some have come in since the chat tab was last on show. */
  readonly hasNew: boolean;
}

export const unreadChats = new Notifier<UnreadChats>({ count: 0, hasNew: false });

/** What the user has in view: the peers of conversations, and "" for the chat tab. */
const watched = new Set<string>();

/** Told when the user turns to the chats. */
export const chatsWanted = new Notifier<void>(undefined);

/** Whether the user is among the chats: the server is then asked for news more often. */
export const areChatsWatched = (): boolean => watched.size > 0;

export function watchChats(what: string, isInView: boolean): void {
  if (!isInView) return void watched.delete(what);
  watched.add(what);
  chatsWanted.notify();
}

let isShown = false;

export function setChatTabShown(isNowShown: boolean): void {
  isShown = isNowShown;
  watchChats("", isShown);
  if (isShown && unreadChats.value.hasNew) unreadChats.set({ ...unreadChats.value, hasNew: false });
}

/** `isNews`: what has been added wasn't there when the app was last open. */
export function setUnreadCount(count: number, isNews: boolean): void {
  const before = unreadChats.value;
  if (count === before.count) return;
  unreadChats.set({ count, hasNew: !isShown && (before.hasNew || (isNews && count > before.count)) });
}
