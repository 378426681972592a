import { Notifier } from "~/core/notifier";
import { foreignKey, storageKey } from "~/core/storage-keys";
import { afterThisTask } from "~/core/wait";
import { Page } from "../people/page";
import { integer, list, text, truth } from "../record";
import { type Session, session } from "../session/session";
import { Box, entry } from "../store/box";
import { chatIdOf } from "./chat-id";
import { ChatMessage, Conversation } from "./chat-records";
import { setUnreadCount, watchChats } from "./unread-chats";

/** How far the feed of chat events was read. It lies beside the chats, so that both are stored in one step. */
export const chatCursor = {
  offset: entry(storageKey("dbKeyOffsetChat"), integer),
  timestamp: entry(storageKey("dbKeyTimestampChat"), integer),
};
/** The address under which the media of chat messages lie. */
const contentUrl = entry(storageKey("dbKeyContentUrl"), text, "");
/** The address of the chat list's next page; there once the list has been loaded. */
const moreRows = entry(storageKey("dbKeyPageDirectChat"), text);

/** Each conversation has two values, so that a new message writes no other anew. All stay encrypted. */
const rowKey = "row ";
const rowOf = (peer: string) => entry(`${rowKey}${peer}`, Conversation);
const messagesOf = (peer: string) => entry(`messages ${peer}`, list(ChatMessage), []);
/** The server has the others. */
const mostKept = 200;
/** A peer as a screen knows them, until there is a row: what is on its way may begin one after another start. */
const pageOf = (peer: string) => entry(`page ${peer}`, Page);
/** The time of the newest message that the user had read when the server couldn't be told. */
const readKey = "read ";
const readUntil = (peer: string) => entry(`${readKey}${peer}`, integer);
/** There where the list told of a message before any event did: the phone was off, and may have missed more than that. */
const missed = (peer: string) => entry(`missed ${peer}`, truth, false);

export const timeOf = ({ creationTimestamp }: ChatMessage): number => creationTimestamp ?? 0;
const idOf = ({ creationTimestampUuid }: ChatMessage): string => creationTimestampUuid ?? "";
const lastTime = (row?: Conversation | null): number => row?.lastMessageTimestamp ?? 0;
const peerOfRow = ({ peer }: Conversation): string => peer?.pageId ?? "";

/** What a row shows of its newest message. */
const previewOf = (message: ChatMessage): Partial<Conversation> => ({
  lastMessage: message.encryptedBody,
  lastMessageBy: message.sender,
  lastMessageTimestamp: message.creationTimestamp,
});

/** What has happened to the messages with a peer. */
export type ChatChange = { readonly peer: string } & (
  | { readonly type: "came"; readonly messages: readonly ChatMessage[] }
  | { readonly type: "gone"; readonly id: string }
  | { readonly type: "emptied" }
);

/** Chats once lay in the account's own box, which every start reads. The server has them all. */
function dropEarlyChats({ box }: Session): void {
  const early = entry(storageKey("dbKeyDirectChat"), list(Conversation), []);
  const keys = [early, moreRows, contentUrl, chatCursor.offset, chatCursor.timestamp].map(({ key }) => key);
  for (const key of [...box.get(early).map((row) => foreignKey(peerOfRow(row))), ...keys])
    box.delete({ key });
}

/** An account's chats as the phone keeps them. They have a box of their own: no start waits for it. */
export class ChatStore {
  /** The chat list, newest first. */
  readonly rows = new Notifier<readonly Conversation[]>([]);
  readonly changed = new Notifier<ChatChange | null>(null);
  /** Until then there are no chats here. */
  readonly opened: Promise<Box>;
  readonly me: string;
  /** Messages that were sent here stay on show under the keys that they had before they arrived, by their ids. */
  readonly keys = new Map<string, string>();
  #box: Box | null = null;
  readonly #rows = new Map<string, Conversation>();
  /** When a row has changed here: a reply that was asked for before that is older. */
  readonly #changedAt = new Map<string, number>();
  /** Up to when unread messages are counted, where the user has written since: those of the peer may come in later. */
  readonly #countedUntil = new Map<string, number>();
  /** A reply on its way may still hold them. */
  readonly #deleted = new Set<string>();
  /** Whose conversations are open: their messages count as read. */
  readonly #open = new Set<string>();
  #isShowing = false;

  constructor(readonly owner: Session) {
    this.me = owner.userName;
    this.opened = this.#load(owner);
  }

  async #load(owner: Session): Promise<Box> {
    const box = await Box.open(`${owner.box.name}.chats`);
    dropEarlyChats(owner);
    for (const [index, key] of box
      .keys()
      .filter((key) => key.startsWith(rowKey))
      .entries()) {
      if (index % 100 === 99) await afterThisTask();
      const row = box.get({ ...rowOf(""), key });
      if (row) this.#rows.set(peerOfRow(row), row);
    }
    this.#box = box;
    this.#showRows(false);
    return box;
  }

  /** Resolves when all that was written so far is in storage. */
  flush = async (): Promise<void> => (await this.opened).flush();

  row = (peer: string): Conversation | undefined => this.#rows.get(peer);

  /** The newest messages, newest first. */
  messages = (peer: string): readonly ChatMessage[] => this.#box?.get(messagesOf(peer)) ?? [];

  get #held(): Box {
    if (!this.#box) throw new Error("The chats aren't open yet.");
    return this.#box;
  }

  get contentUrl(): string {
    return this.#held.get(contentUrl);
  }

  set contentUrl(url: string) {
    if (url !== this.contentUrl) this.#held.put(contentUrl, url);
  }

  /** Null where the list ends; undefined where it has never been loaded. */
  get more(): string | null | undefined {
    return this.#held.has(moreRows) ? this.#held.get(moreRows) : undefined;
  }

  set more(url: string | null) {
    this.#held.put(moreRows, url);
  }

  /** The only way in for messages of the server, whatever brings them. Each counts once. */
  take(peer: string, messages: readonly ChatMessage[]): void {
    const kept = this.messages(peer);
    const known = new Set(kept.map(idOf));
    const valid = messages.filter((message) => idOf(message) && !this.#deleted.has(idOf(message)));
    const fresh = valid.filter((message) => !known.has(idOf(message)) && known.add(idOf(message)));
    const now = [...fresh, ...kept].sort((one, other) => timeOf(other) - timeOf(one)).slice(0, mostKept);
    if (fresh.some((message) => now.includes(message))) this.#held.put(messagesOf(peer), now);
    this.#countNews(peer, fresh);
    if (valid.length > 0) this.changed.set({ type: "came", peer, messages: valid });
  }

  #countNews(peer: string, fresh: readonly ChatMessage[]): void {
    const row = this.row(peer) ?? this.newRow(peer);
    const counted = this.#countedUntil.get(peer) ?? lastTime(row);
    const news = fresh.filter((message) => timeOf(message) > counted);
    if (news.length === 0) return;
    const newest = news.reduce((one, other) => (timeOf(other) > timeOf(one) ? other : one));
    // Who writes may not have read: stories are answered elsewhere, and what was on its way goes out later.
    const unread = news.filter(({ sender }) => sender === peer);
    this.#countedUntil.set(peer, Math.max(counted, ...unread.map(timeOf)));
    this.changeRow(peer, {
      ...row,
      ...(timeOf(newest) > lastTime(row) && previewOf(newest)),
      unreadCount: (row.unreadCount ?? 0) + unread.length,
    });
  }

  /** Keeps a peer for the row that a first message begins. */
  async know(peer: string, page: Page): Promise<void> {
    const box = await this.opened;
    if (!this.row(peer)) box.put(pageOf(peer), page);
  }

  /** A peer, as far as the phone knows them. */
  peer = (name: string): Page =>
    this.row(name)?.peer ??
    this.#box?.get(pageOf(name)) ??
    Page.create({ pageId: name, title: "", links: {} });

  /** The row of a conversation that the server hasn't listed yet. */
  newRow = (peer: string): Conversation =>
    Conversation.create({
      chatId: chatIdOf(this.me, peer),
      peer: this.peer(peer),
      ...{ unreadCount: 0, lastSeenTimestamp: 0, chatType: 0 },
    });

  /** Whether a message lies before what is kept: it comes with its page, when the user reads so far. */
  isOlder(peer: string, message: ChatMessage): boolean {
    const oldest = this.messages(peer).at(-1);
    return oldest ? timeOf(message) < timeOf(oldest) : timeOf(message) <= lastTime(this.row(peer));
  }

  /** Changes the row of a peer, or begins it with a whole one. */
  changeRow(peer: string, change: Partial<Conversation>): void {
    const row = this.row(peer) ?? ("peer" in change && this.newRow(peer));
    if (!row) return;
    this.#changedAt.set(peer, performance.now());
    this.#putRow({ ...row, ...change });
    this.#showRows();
  }

  /** The user has read a conversation; the server is still to be told. */
  setRead(peer: string): void {
    this.#held.put(readUntil(peer), lastTime(this.row(peer)));
    this.changeRow(peer, { unreadCount: 0 });
  }

  /** Up to when the user has read what the server takes for unread. Null where the two agree. */
  readUntil = (peer: string): number | null => this.#held.get(readUntil(peer));

  /** The server knows of what was read up to then. */
  setReadTold(peer: string, until: number): void {
    if (this.readUntil(peer) !== until) return;
    this.#held.delete(readUntil(peer));
    // A list that was asked for before may still count it.
    this.#changedAt.set(peer, performance.now());
  }

  /** Whether something may have happened among the messages with a peer that no event tells of. */
  hasMissed = (peer: string): boolean => this.#held.get(missed(peer));

  /** The newest messages have been loaded. */
  setCurrent(peer: string): void {
    this.#held.delete(missed(peer));
  }

  /** In whose conversations the user has read more than the server knows. */
  get readUntold(): readonly string[] {
    const keys = this.#held.keys().filter((key) => key.startsWith(readKey));
    return keys.map((key) => key.slice(readKey.length));
  }

  /** Takes in rows as a reply has them, asked for at a time of `performance.now()`. */
  takeRows(loaded: readonly Conversation[], askedAt: number): void {
    for (const row of loaded) {
      const known = this.row(peerOfRow(row));
      const hasChanged = (this.#changedAt.get(peerOfRow(row)) ?? 0) > askedAt;
      const isOld = hasChanged || this.readUntil(peerOfRow(row)) !== null;
      if (!isOld) {
        this.#countedUntil.delete(peerOfRow(row));
        if (known && lastTime(known) !== lastTime(row)) this.#held.put(missed(peerOfRow(row)), true);
        this.#putRow(row);
      } else if (known) this.#putRow({ ...known, peer: row.peer });
    }
    this.#showRows();
  }

  /** Forgets the conversations that the list's first page should hold and doesn't. */
  dropMissing(first: readonly Conversation[], askedAt: number, isAll: boolean): void {
    const listed = new Set(first.map(peerOfRow));
    const oldest = isAll ? 0 : lastTime(first.at(-1));
    for (const [peer, row] of this.#rows) {
      const isOld = (this.#changedAt.get(peer) ?? 0) <= askedAt;
      if (isOld && !listed.has(peer) && lastTime(row) > oldest) this.remove(peer);
    }
  }

  #putRow(row: Conversation): void {
    this.#rows.set(peerOfRow(row), row);
    this.#held.put(rowOf(peerOfRow(row)), row);
    this.#held.delete(pageOf(peerOfRow(row)));
  }

  /** Many events may come at once: all that they change is shown together. */
  #showRows(isNews = true): void {
    if (this.#isShowing) return;
    this.#isShowing = true;
    queueMicrotask(() => {
      this.#isShowing = false;
      this.rows.set([...this.#rows.values()].sort((one, other) => lastTime(other) - lastTime(one)));
      this.#count(isNews);
    });
  }

  #count(isNews: boolean): void {
    const waiting = this.rows.value.filter((row) => !this.#open.has(peerOfRow(row)));
    setUnreadCount(
      waiting.reduce((sum, { unreadCount }) => sum + (unreadCount ?? 0), 0),
      isNews,
    );
  }

  setOpen(peer: string, isOpen: boolean): void {
    if (isOpen) this.#open.add(peer);
    else this.#open.delete(peer);
    watchChats(peer, isOpen);
    this.#count(false);
  }

  /** Takes out a deleted message. False where the phone didn't know it. */
  drop(peer: string, id: string): boolean {
    if (this.#deleted.has(id)) return true;
    this.#deleted.add(id);
    const kept = this.messages(peer);
    const gone = kept.find((message) => idOf(message) === id);
    const left = kept.filter((message) => message !== gone);
    this.changed.set({ type: "gone", peer, id });
    if (!gone) return false;
    this.#held.put(messagesOf(peer), left);
    const row = this.row(peer);
    const unreadCount = row?.unreadCount ?? 0;
    const ofPeer = kept.filter(({ sender }) => sender === peer);
    this.changeRow(peer, {
      ...(left[0] && timeOf(gone) >= lastTime(row) && previewOf(left[0])),
      unreadCount: ofPeer.slice(0, unreadCount).includes(gone) ? unreadCount - 1 : unreadCount,
    });
    return true;
  }

  /** Forgets the messages with a peer. */
  empty(peer: string): void {
    this.#held.delete(messagesOf(peer));
    this.changed.set({ type: "emptied", peer });
  }

  /** Forgets a conversation. */
  remove(peer: string): void {
    const page = this.row(peer)?.peer;
    // Where it is open the user may write on at once.
    if (page && this.#open.has(peer)) this.#held.put(pageOf(peer), page);
    this.#changedAt.set(peer, performance.now());
    this.#rows.delete(peer);
    this.#countedUntil.delete(peer);
    this.#held.delete(rowOf(peer));
    this.#held.delete(readUntil(peer));
    this.setCurrent(peer);
    this.empty(peer);
    this.#showRows();
  }

  /** Forgets every conversation, and how far the feed of events was read. */
  forget(): void {
    for (const key of this.#held.keys()) this.#held.delete({ key });
    const peers = [...this.#rows.keys()];
    this.#rows.clear();
    for (const peer of peers) this.empty(peer);
    this.#showRows();
  }
}

let latest: ChatStore | null = null;

/** That of the active account. */
export function chatStore(): ChatStore {
  if (latest?.owner !== session()) latest = new ChatStore(session());
  return latest!;
}
