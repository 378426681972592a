import { serverClock } from "../http/server-clock";
import { givenUp, onTheirWay } from "../outbox/on-their-way";
import { type ChatMessage, MessageDetails } from "./chat-records";
import { type Message, unreadable } from "./message";
import { messagesOnTheirWay, type SendingMessage } from "./messages-on-their-way";
import type { BodyReader } from "./read-body";
import type { SentFile, SentText } from "./sent-messages";

const isFile = (sent: SentText | SentFile): sent is SentFile => "file" in sent;

/** What the user has on its way to one peer, in the order of sending. */
export class WaitingMessages {
  all: readonly Message[] = [];

  constructor(readonly reader: BodyReader) {}

  async read(): Promise<void> {
    const own = messagesOnTheirWay().filter(({ payload }) => payload.peer === this.reader.peer);
    this.all = await Promise.all(own.map((sending) => this.#read(sending)));
  }

  async #read(sending: SendingMessage): Promise<Message> {
    const { payload, number } = sending;
    const known = this.all.find(({ key }) => key === payload.key);
    if (known) return known;
    const file = isFile(payload) ? payload.file : null;
    const body = isFile(payload)
      ? { type: payload.file.type, content: "", details: MessageDetails.fromJson(payload.details) }
      : await this.reader.read({ ...payload, sender: this.reader.me });
    // The phone's clock may be wrong.
    const time = number + serverClock.ahead;
    return { key: payload.key, id: null, sending, file, isOwn: true, time, ...(body ?? unreadable) };
  }

  /**
   * An event may tell of a message before its answer comes. Until it is known whose answer it is, it shows as on its way,
   * or not at all where its author has given it up. Gives nothing where it is of neither.
   */
  answerTo(message: Message, copy: ChatMessage): Promise<void> | undefined {
    const awaited = messagesOnTheirWay([...givenUp, ...onTheirWay.value]).find(
      (one) =>
        one.payload.peer === this.reader.peer &&
        one.mayHaveMade(isFile(one.payload) ? { copy, body: message } : copy),
    );
    // The server can be reached again.
    awaited?.retry();
    return awaited?.settled();
  }
}
