import { Notifier } from "~/core/notifier";
import { done, type Failure, type Outcome } from "~/core/outcome";
import { api, readAddress } from "~/core/server-address";
import { onReconnected } from "~/platform/device";
import { isAway, onResumed } from "~/platform/life-cycle";
import { onTheirWay } from "../outbox/on-their-way";
import { outbox } from "../outbox/outbox";
import type { Sending } from "../outbox/sending";
import { relations } from "../people/relations";
import type { ChatMessage, MessagesResponse } from "./chat-records";
import { chats } from "./chat-requests";
import { type ChatChange, type ChatStore, timeOf } from "./chat-store";
import { type Message, unreadable } from "./message";
import { BodyReader, marks } from "./read-body";
import { type FileDetails, newFile, newText, type SentText, sendFile } from "./sent-messages";
import { WaitingMessages } from "./waiting-messages";

interface ChatState {
  /** Oldest first. What is on its way stands below all others, in the order of sending. */
  readonly messages: readonly Message[];
  /** The newest ones are there, even where nobody has written yet. */
  readonly isLoaded: boolean;
  readonly hasOlder: boolean;
  readonly isBusy: boolean;
  /** Why the newest or the older messages didn't come. */
  readonly failure: Failure | null;
  /** The peer has seen the user's messages up to this time, that one included. */
  readonly seenUntil: number;
  /** How many have come in below while the user was reading older ones. */
  readonly newCount: number;
}

/** How many messages that are kept here show first, and how many more at once as they are wanted. */
const [screenful, portion] = [15, 50];
/** A conversation with fewer kept asks the server for more when it is opened. */
const enough = 20;

const byTime = (one: Message, other: Message): number => one.time - other.time;

/** What the user and one peer write to each other, for all screens that show it. */
export class LiveChat {
  readonly state = new Notifier<ChatState>({
    messages: [],
    isLoaded: false,
    hasOlder: true,
    isBusy: false,
    failure: null,
    seenUntil: 0,
    newCount: 0,
  });
  /** Where `drafts` keep what the user is writing. */
  readonly draft: string;
  /** What another app has handed over for the peer, until the user has looked at it. */
  shared: File | null = null;
  readonly #store: ChatStore;
  readonly #reader: BodyReader;
  /** Those that the server has. */
  #arrived: readonly Message[] = [];
  readonly #waiting: WaitingMessages;
  readonly #ids = new Set<string>();
  /** From this time on all messages are on show. */
  #from = Number.POSITIVE_INFINITY;
  /** Messages are read in turn, so that none overtakes another. */
  #reading: Promise<void> = Promise.resolve();
  /** Another number tells a reply on its way that it comes too late. */
  #round = 0;
  #refreshing: Promise<Outcome> | null = null;
  /** The last text that was sent: a short one doesn't overtake it. */
  #written: Promise<unknown> = Promise.resolve();
  #screens = 0;
  #isAtEnd = true;

  constructor(
    store: ChatStore,
    readonly peer: string,
  ) {
    this.#store = store;
    this.draft = `chat ${peer}`;
    this.#reader = new BodyReader(store.me, peer);
    this.#waiting = new WaitingMessages(this.#reader);
    store.changed.listen((change) => change?.peer === peer && this.#hear(change));
    store.rows.listen(() => this.#readRow());
    this.#readRow();
    onTheirWay.listen(() => this.#readWaiting());
    this.#readWaiting();
  }

  /** The conversation is in view. Gives back what ends that. */
  open(): () => void {
    this.#screens++;
    this.#store.setOpen(this.peer, true);
    const stops = [onResumed(() => this.#see()), onReconnected(() => void this.#start())];
    void this.#start();
    return () => {
      for (const stop of stops) stop();
      if (--this.#screens === 0) this.#store.setOpen(this.peer, false);
    };
  }

  /** Loads anew what a screen shows. */
  startOver(): void {
    if (this.#screens > 0) void this.#start();
  }

  /** Whether the newest message is before the user's eyes. Then what comes counts as seen. */
  setAtEnd(isAtEnd: boolean): void {
    this.#isAtEnd = isAtEnd;
    if (!isAtEnd) return;
    this.#set({ newCount: 0 });
    this.#see();
  }

  /** Tells the server what was read while it couldn't be reached. */
  async tellReadLater(): Promise<void> {
    // More may have come since, which nobody has read.
    if (this.#untold !== null && (await this.refresh()).ok) await this.#tellRead();
  }

  /** Loads the newest messages, as after a failure. `isQuiet`: nobody waits for them, or hears that they didn't come. */
  refresh(isQuiet = false): Promise<Outcome> {
    this.#refreshing ??= this.#loadNewest(isQuiet).finally(() => {
      this.#refreshing = null;
    });
    return this.#refreshing;
  }

  async #loadNewest(isQuiet: boolean): Promise<Outcome> {
    const kept = this.#store.messages(this.peer);
    const ids = new Set(kept.map((message) => message.creationTimestampUuid));
    const isNew = (message: ChatMessage) => !ids.has(message.creationTimestampUuid);
    const complete = (page: MessagesResponse) => {
      const { messages, links } = page;
      const oldest = messages.at(-1);
      // Older ones that the server no longer has were cleared on another phone of the user: no event tells of that.
      const isCleared = !links.more && kept.some((message) => !oldest || timeOf(message) < timeOf(oldest));
      const hasGap = kept.length > 0 && messages.every(isNew) && links.more;
      if (!isCleared && !hasGap) return page;
      // The older ones come anew when they are wanted.
      const justCome = this.#store
        .messages(this.peer)
        .filter((message) => timeOf(message) > timeOf(kept[0]!));
      this.#store.empty(this.peer);
      // Those that take their place are still to be read.
      this.#set({ isBusy: true });
      return { ...page, messages: [...justCome, ...messages] };
    };
    const outcome = await this.#load(undefined, complete, isQuiet);
    if (outcome.ok) this.#store.setCurrent(this.peer);
    return outcome;
  }

  async loadOlder(): Promise<Outcome> {
    const { hasOlder, isBusy } = this.state.value;
    if (!hasOlder || isBusy) return done;
    const [oldest] = this.#arrived;
    if (this.#showKept()) return done;
    return this.#load(oldest && api`me/direct-chat/${this.peer}/msg?nextToken=${oldest.id!}`);
  }

  /** Sends a text. From then on it is on its way, whatever becomes of the connection and of the app. */
  say = (text: string): Promise<unknown> => this.#send({ type: "text", content: text });

  /** Answers a story, of the peer or of the user. */
  answerStory = (storyId: string, text: string): Promise<Sending<SentText>> =>
    this.#send({
      type: "replyStory",
      content: text,
      metadata: { contentType: "replyStory", contentMeta: { storyId } },
    });

  /** Sends a file that is ready, such as a voice message. `sendMedia` makes photos and videos ready. */
  sendFile = (file: File, details: FileDetails): Promise<unknown> =>
    sendFile(newFile, this.peer, file, details, null);

  async #send(body: Parameters<BodyReader["write"]>[0]): Promise<Sending<SentText>> {
    const before = this.#written;
    const key = crypto.randomUUID();
    // Where its answer is lost, nothing else is taken for it: the same words have another key.
    const written = this.#reader.write({ ...body, key });
    this.#written = written;
    await before;
    const encryptedBody = await written;
    return outbox.send(newText, { key, peer: this.peer, encryptedBody });
  }

  /** Deletes a message for both sides. One that is on its way is given up. */
  async remove({ key, isOwn, sending, ...message }: Message): Promise<Outcome> {
    // It may have arrived since it was shown.
    const id = message.id ?? [...this.#store.keys].find(([, own]) => own === key)?.[0];
    if (!id) {
      sending?.close();
      return done;
    }
    const outcome = await chats.removeMessage(this.peer, id, isOwn ? this.#store.me : this.peer);
    if (!outcome.ok) return outcome;
    this.#store.drop(this.peer, id);
    if (this.#store.messages(this.peer).length === 0) await this.#mark(marks.deleted);
    return outcome;
  }

  /** Deletes what was said, for the user alone. */
  async clearHistory(): Promise<Outcome> {
    const outcome = await chats.clearHistory(this.peer);
    if (!outcome.ok) return outcome;
    this.#store.empty(this.peer);
    this.#from = 0;
    this.#set({ isLoaded: true, hasOlder: false });
    await this.#mark(marks.cleared);
    return outcome;
  }

  /**
   * Where the file of a message lies: its path follows the address of chat media directly. Null where its writer leads to
   * another place.
   */
  addressOf({ content }: Pick<Message, "content">): string | null {
    const { contentUrl } = this.#store;
    const place = contentUrl ? readAddress(contentUrl)?.href : null;
    const href = readAddress(contentUrl + content)?.href;
    return place && href?.startsWith(place) ? href : null;
  }

  /** Reads the newest messages that the phone has. */
  async readKept(): Promise<void> {
    await this.#store.opened;
    if (this.#from === Number.POSITIVE_INFINITY) this.#showKept();
    await this.#reading;
  }

  async #start(): Promise<void> {
    await this.readKept();
    const kept = this.#store.messages(this.peer);
    const row = this.#store.row(this.peer);
    const isComplete = kept.length >= enough || !this.state.value.hasOlder;
    const [newest] = kept;
    // Of a file the row may tell no words.
    const isSame = !row?.lastMessage || row.lastMessage === newest?.encryptedBody;
    const isCurrent = isSame && newest?.creationTimestamp === row?.lastMessageTimestamp;
    // All that can be read without a connection is here.
    const isQuiet = isComplete && this.#store.contentUrl !== "";
    if (!isQuiet || !isCurrent || this.#store.hasMissed(this.peer)) await this.refresh(isQuiet);
    await this.#reading;
    this.#see();
  }

  /** `complete` gives what is to be taken in with a page. */
  async #load(url?: string, complete = (page: MessagesResponse) => page, isQuiet = false): Promise<Outcome> {
    const round = this.#round;
    const askedAt = performance.now();
    if (!isQuiet) this.#set({ isBusy: true, failure: null });
    const page = await chats.loadMessages(this.peer, url);
    if (round !== this.#round) return done;
    if (!page.ok) {
      if (!isQuiet) this.#set({ isBusy: false, failure: page });
      return page;
    }
    this.#takePage(complete(page.value), askedAt);
    await this.#reading;
    this.#set({ isLoaded: true, isBusy: false, failure: null });
    return done;
  }

  #takePage({ messages, links, contentUrl, directChat }: MessagesResponse, askedAt: number): void {
    const knewPlace = Boolean(this.#store.contentUrl);
    this.#store.contentUrl = contentUrl ?? "";
    // Files of messages that came before any conversation was loaded show only now: each bubble is drawn anew.
    if (!knewPlace) this.#show(this.#arrived.map((message) => ({ ...message })));
    const oldest = messages.at(-1);
    if (!oldest || timeOf(oldest) <= this.#from) {
      const hasOlder = Boolean(oldest && links.more);
      this.#from = hasOlder ? timeOf(oldest!) : 0;
      this.#set({ hasOlder });
    }
    // A conversation in which nobody has written doesn't join the list.
    if (directChat && (oldest || this.#store.row(this.peer))) this.#store.takeRows([directChat], askedAt);
    this.#store.take(this.peer, messages);
  }

  /** Shows the next ones of those that the phone has. False where there are none. */
  #showKept(): boolean {
    const isHidden = ({ creationTimestampUuid }: ChatMessage) => !this.#ids.has(creationTimestampUuid!);
    const next = this.#store
      .messages(this.peer)
      .filter(isHidden)
      .slice(0, this.#ids.size > 0 ? portion : screenful);
    if (next.length === 0) return false;
    this.#from = timeOf(next.at(-1)!);
    this.#add(next);
    void this.#reading.then(() => this.#set({ isLoaded: true }));
    return true;
  }

  #hear(change: ChatChange): void {
    if (change.type === "came") this.#add(change.messages.filter((message) => timeOf(message) >= this.#from));
    else if (change.type === "gone") this.#takeOut(change.id);
    else {
      this.#round++;
      this.#ids.clear();
      this.#from = Number.POSITIVE_INFINITY;
      this.#show([]);
      this.#set({ hasOlder: true, isBusy: false, newCount: 0 });
    }
  }

  #takeOut(id: string): void {
    if (!this.#ids.delete(id)) return;
    const { newCount } = this.state.value;
    const ofPeer = this.#arrived.filter(({ isOwn }) => !isOwn);
    const place = ofPeer.findIndex((message) => message.id === id);
    if (place >= ofPeer.length - newCount) this.#set({ newCount: newCount - 1 });
    this.#show(this.#arrived.filter((message) => message.id !== id));
  }

  #add(messages: readonly ChatMessage[]): void {
    const fresh = messages.filter(
      ({ creationTimestampUuid: id }) => !this.#ids.has(id!) && this.#ids.add(id!),
    );
    if (fresh.length === 0) return;
    const round = this.#round;
    this.#reading = this.#reading.then(async () => {
      const read = await Promise.all(fresh.map((copy) => this.#read(copy)));
      // What was emptied meanwhile comes anew, if at all.
      if (round !== this.#round) return;
      this.#join(read.filter((message, index) => !this.#isAwaited(message, fresh[index]!)));
    });
  }

  async #read(copy: ChatMessage): Promise<Message> {
    return {
      key: copy.creationTimestampUuid!,
      id: copy.creationTimestampUuid,
      sending: null,
      file: null,
      isOwn: copy.sender === this.#store.me,
      time: timeOf(copy),
      ...((await this.#reader.read(copy)) ?? unreadable),
    };
  }

  #isAwaited(message: Message, copy: ChatMessage): boolean {
    if (!message.isOwn || this.#store.keys.has(message.id!)) return false;
    const answer = this.#waiting.answerTo(message, copy);
    void answer?.then(() => this.#join([message]));
    return answer !== undefined;
  }

  #join(fresh: readonly Message[]): void {
    const newest =
      (this.#arrived.findLast(({ isOwn }) => !isOwn) ?? this.#arrived[0])?.time ?? Number.POSITIVE_INFINITY;
    const news = fresh.filter(({ isOwn, time }) => !isOwn && time > newest);
    if (this.#screens > 0 && !this.#isAtEnd && news.length > 0)
      this.#set({ newCount: this.state.value.newCount + news.length });
    const { keys } = this.#store;
    // Some may have been deleted meanwhile.
    const valid = fresh.filter(({ id }) => this.#ids.has(id!));
    const withKeys = valid.map((message) => ({ ...message, key: keys.get(message.id!) ?? message.key }));
    this.#show([...this.#arrived, ...withKeys].sort(byTime));
    this.#see();
  }

  #readWaiting(): void {
    this.#reading = this.#reading.then(async () => {
      const hadNone = this.#waiting.all.length === 0;
      await this.#waiting.read();
      if (!hadNone || this.#waiting.all.length > 0) this.#show(this.#arrived);
    });
  }

  #show(arrived: readonly Message[]): void {
    this.#arrived = arrived;
    const isThere = ({ key }: Message) => arrived.some((message) => message.key === key);
    this.#set({ messages: [...arrived, ...this.#waiting.all.filter((message) => !isThere(message))] });
  }

  #readRow(): void {
    const seenUntil = this.#store.row(this.peer)?.lastSeenTimestamp ?? 0;
    this.#set({ seenUntil });
  }

  /** Notes that the user has read what is there. */
  #see(): void {
    const isInView = this.#screens > 0 && this.#isAtEnd && !isAway();
    if (!isInView || !this.#store.row(this.peer)?.unreadCount) return;
    this.#store.setRead(this.peer);
    void this.#tellRead();
  }

  /** Up to when the user has read all, where the server is to hear of that and hasn't. A blocked peer isn't to know. */
  get #untold(): number | null {
    const row = this.#store.row(this.peer);
    if (!row?.peer || row.unreadCount || relations.of(row.peer).isBlocked) return null;
    return this.#store.readUntil(this.peer);
  }

  async #tellRead(): Promise<void> {
    const until = this.#untold;
    if (until === null) return;
    const told = await chats.markSeen(this.peer);
    // What it refuses now it refuses the next time as well.
    if (told.ok || (told.status !== null && told.status < 500)) this.#store.setReadTold(this.peer, until);
  }

  /** What the row shows where no message is left to show. */
  async #mark(content: string): Promise<void> {
    const lastMessage = await this.#reader.write({ type: "text", content });
    this.#store.changeRow(this.peer, { lastMessage, lastMessageBy: this.#store.me });
  }

  #set(part: Partial<ChatState>): void {
    const { value } = this.state;
    const isNews = (Object.keys(part) as (keyof ChatState)[]).some((name) => part[name] !== value[name]);
    if (isNews) this.state.set({ ...value, ...part });
  }
}
