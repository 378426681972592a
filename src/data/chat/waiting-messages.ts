import { serverClock } from "../http/server-clock";
import { givenUp } from "../outbox/on-their-way";
import type { SendingState } from "../outbox/sending";
import { type ChatMessage, MessageDetails } from "./chat-records";
import { isWritten, type Message, unreadable } from "./message";
import { messagesOnTheirWay, type SendingMessage } from "./messages-on-their-way";
import type { BodyReader } from "./read-body";
import type { SentFile, SentText } from "./sent-messages";

const isFile = (sent: SentText | SentFile): sent is SentFile => "file" in sent;

/** Whether the server may have it already. */
const mayBeThere = ({ type }: SendingState): boolean => type === "sending" || type === "offline";

/** Resolves when it is known whether something on its way is there. */
const settled = ({ state, ended }: SendingMessage): Promise<void> =>
  new Promise((resolve) => {
    const stop = state.listen((now) => !mayBeThere(now) && end());
    const end = () => {
      stop();
      resolve();
    };
    ended.addEventListener("abort", end);
  });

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
   * An event may tell of a message before its answer comes. Until then it shows as on its way, and only there; what its
   * author has given up shows nowhere until it is gone. Gives nothing where neither is so.
   */
  answerTo(message: Message, copy: ChatMessage): Promise<void> | undefined {
    const unwanted = messagesOnTheirWay([...givenUp]).find(
      (one) =>
        one.payload.peer === this.reader.peer &&
        one.mayHaveMade(isFile(one.payload) ? { copy, body: message } : copy),
    );
    if (unwanted)
      return new Promise((resolve) => unwanted.forgotten.addEventListener("abort", () => resolve()));
    const awaited = this.all.find(({ sending, details }) => {
      const { payload, state, ended } = sending!;
      if (!mayBeThere(state.value) || ended.aborted) return false;
      if (!isFile(payload)) return payload.encryptedBody === copy.encryptedBody;
      return !isWritten(message) && JSON.stringify(details) === JSON.stringify(message.details);
    });
    // The server can be reached again.
    awaited?.sending?.retry();
    return awaited && settled(awaited.sending!);
  }
}
