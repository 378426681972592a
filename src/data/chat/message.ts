import type { Sending } from "../outbox/sending";
import type { MessageDetails } from "./chat-records";
import type { Body } from "./read-body";
import type { SentFile, SentText } from "./sent-messages";

/** A message as it is shown. */
export interface Message {
  /** Tells it apart from all others, also when a message that was sent here arrives. */
  readonly key: string;
  /** Its id on the server; null until it is there. */
  readonly id: string | null;
  /** How a message of the user gets there, with what its author can do; null once it has. */
  readonly sending: Sending<SentText | SentFile> | null;
  /** What is being sent. Later the file lies at `addressOf`. */
  readonly file: File | null;
  readonly isOwn: boolean;
  /** Milliseconds since 1970, by the server's clock. */
  readonly time: number;
  /** "text", "replyStory", or the type of its file; empty where it can't be read. */
  readonly type: string;
  /** What was written, or the path of its file, which `addressOf` makes an address of. */
  readonly content: string;
  readonly details: MessageDetails | null;
}

/** What can't be read. */
export const unreadable: Body = { type: "", content: "", details: null };

/** Whether it consists of words. */
export const isWritten = ({ type }: Pick<Message, "type">): boolean =>
  type === "text" || type === "replyStory";
