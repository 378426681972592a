import { Notifier } from "~/core/notifier";
import { mapped, type Outcome } from "~/core/outcome";
import { type ListPage, PagedList } from "~/core/paged-list";
import { withoutTemplate } from "~/core/server-address";
import { onReconnected } from "~/platform/device";
import { drafts } from "../account/drafts";
import type { Page } from "../people/page";
import { relationChanged, relations } from "../people/relations";
import type { ChatMessage, Conversation } from "./chat-records";
import { chats, firstChats } from "./chat-requests";
import { type ChatStore, chatStore } from "./chat-store";
import { LiveChat } from "./live-chat";
import { messagesOnTheirWay } from "./messages-on-their-way";
import { type Body, BodyReader } from "./read-body";

/** Undefined until it has been read, null for what can't be. */
type Preview = Body | null | undefined;

/** More rows than are drawn at once. */
const ahead = 12;

/** The chats of one account: their list, and each with its messages. Screens draw them from here and keep none. */
export class Conversations {
  /** Loads the chat list page by page; what it holds stands in `rows`. */
  readonly list = new PagedList<Conversation>({
    url: firstChats(),
    load: (url) => this.#loadRows(url),
    keyOf: ({ peer }) => peer?.pageId ?? "",
  });
  readonly #live = new Map<string, LiveChat>();
  readonly #previews = new Map<string, { of?: string | null; text: Notifier<Preview> }>();

  constructor(readonly store: ChatStore) {}

  /** The chat list, newest first. */
  get rows(): Notifier<readonly Conversation[]> {
    return this.store.rows;
  }

  /** Shows the chats that the phone has, and loads their list. */
  async start(): Promise<void> {
    await this.store.opened;
    const { more } = this.store;
    if (more !== undefined) this.list.show({ items: this.rows.value, more });
    const { signedOut } = this.store.owner;
    if (signedOut.aborted) return;
    // The badge counts what the list holds. The connection may be back before the first try has failed.
    const load = async () => {
      if ((await this.list.refresh()).ok && !this.list.state.value.busy) stop();
    };
    const stop = onReconnected(load);
    signedOut.addEventListener("abort", stop);
    await load();
  }

  /** The conversation with a page; the same object for all who ask. `page` is the peer as a screen knows it. */
  of(peer: string, page?: Page): LiveChat {
    if (page) void this.store.know(peer, page);
    const chat = this.#live.get(peer) ?? new LiveChat(this.store, peer);
    this.#live.set(peer, chat);
    return chat;
  }

  /** The way in for messages that the server has. */
  take = (peer: string, messages: readonly ChatMessage[]): void => this.store.take(peer, messages);

  /** Reads what the beginning of the list shows. */
  previewFirst(): void {
    for (const row of this.rows.value.slice(0, ahead)) this.preview(row);
  }

  /** Reads what the rows around a place of the list are about to show, so that each is drawn with its words. */
  previewAround(rows: readonly Conversation[], index: number): void {
    for (const row of [rows[index - ahead], rows[index + ahead]]) if (row) this.preview(row);
  }

  /** What the newest message of a row says, read as the row comes into view. */
  preview({ peer, lastMessage, lastMessageBy }: Conversation): Notifier<Preview> {
    const name = peer?.pageId ?? "";
    const preview = this.#previews.get(name) ?? { text: new Notifier<Preview>(undefined) };
    this.#previews.set(name, preview);
    if (preview.of === lastMessage) return preview.text;
    preview.of = lastMessage;
    void new BodyReader(this.store.me, name)
      .read({ encryptedBody: lastMessage, sender: lastMessageBy })
      .then((text) => preview.of === lastMessage && preview.text.set(text));
    return preview.text;
  }

  /** Asks the server what a row is to show. */
  reloadRow = async (peer: string): Promise<void> => {
    const askedAt = performance.now();
    const page = await chats.loadMessages(peer);
    if (!page.ok) return;
    const { messages, directChat } = page.value;
    if (messages.length === 0) this.store.remove(peer);
    else if (directChat) this.store.takeRows([directChat], askedAt);
  };

  /** Tells the server what was read while it couldn't be reached. */
  async tellRead(): Promise<void> {
    await this.store.opened;
    for (const peer of this.store.readUntold) await this.of(peer).tellReadLater();
  }

  /** The server has lost track of what the phone knows: all is loaded anew. */
  async startOver(): Promise<boolean> {
    await this.forget();
    for (const chat of this.#live.values()) chat.startOver();
    return (await this.list.refresh()).ok;
  }

  /** Leaves nothing of the chats on the phone. */
  async forget(): Promise<void> {
    await this.store.opened;
    this.store.forget();
    await this.store.flush();
  }

  /** Deletes a conversation for both sides. */
  async remove(peer: string): Promise<Outcome> {
    const outcome = await chats.remove(peer);
    if (!outcome.ok) return outcome;
    for (const sending of messagesOnTheirWay()) if (sending.payload.peer === peer) sending.close();
    drafts.put(this.of(peer).draft, "");
    this.store.remove(peer);
    return outcome;
  }

  async #loadRows(url: string): Promise<Outcome<ListPage<Conversation>>> {
    const askedAt = performance.now();
    const [page] = await Promise.all([chats.load(url), this.store.opened]);
    return mapped(page, ({ messages, links }) => {
      const items = messages?.messages ?? [];
      // One that holds none may still name a further one.
      if (url === firstChats() && (items.length > 0 || !links.more))
        this.store.dropMissing(items, askedAt, !links.more);
      this.store.takeRows(items, askedAt);
      relations.add(items.flatMap(({ peer }) => peer ?? []));
      this.store.more = withoutTemplate(links.more);
      return { items, more: links.more };
    });
  }
}

let latest: Conversations | null = null;

/** Those of the active account. */
export function conversations(): Conversations {
  if (latest?.store !== chatStore()) latest = new Conversations(chatStore());
  return latest!;
}

relationChanged.listen((pageId) => {
  const store = chatStore();
  const peer = store.row(pageId)?.peer;
  if (!peer) return;
  const hasBlockedByUser = relations.of(peer).isBlocked;
  if (peer.hasBlockedByUser !== hasBlockedByUser)
    store.changeRow(pageId, { peer: { ...peer, hasBlockedByUser } });
});
