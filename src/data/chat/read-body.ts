import { type Infer, record, text } from "../record";
import { decryptText, encrypt, type MessageKey, messageKey } from "./chat-cipher";
import { chatIdOf } from "./chat-id";
import { type ChatMessage, MessageDetails } from "./chat-records";

const Body = record({
  type: text.required(),
  content: text.required(),
  details: MessageDetails.as("metadata"),
});

/** What a message says. `type` is "text", "replyStory" or that of a file, whose path is then the `content`. */
export type Body = Infer<typeof Body>;

/** What stands in the chat list in place of a message. These count only where the user has written them. */
export const marks = {
  cleared: "[tavlo.cleared_history]()",
  deleted: "[tavlo.deleted_by_self]()",
};

/** Reads and writes what is said in one conversation. */
export class BodyReader {
  readonly #keys = new Map<string, Promise<MessageKey>>();
  readonly #chatId: string;

  constructor(
    readonly me: string,
    readonly peer: string,
  ) {
    this.#chatId = chatIdOf(me, peer);
  }

  #keyOf(sender: string): Promise<MessageKey> {
    const key = this.#keys.get(sender) ?? messageKey(sender, this.#chatId);
    this.#keys.set(sender, key);
    return key;
  }

  /** Null for what can't be read: it was written with another key, or by another kind of app. */
  async read({ encryptedBody, sender }: Pick<ChatMessage, "encryptedBody" | "sender">): Promise<Body | null> {
    if (!encryptedBody || (sender !== this.me && sender !== this.peer)) return null;
    try {
      return Body.fromJson(JSON.parse(await decryptText(encryptedBody, await this.#keyOf(sender))));
    } catch {
      return null;
    }
  }

  /** As the user's own. */
  write = async (body: {
    type: string;
    content: string;
    metadata?: object;
    /** Peers don't read it. */
    key?: string;
  }): Promise<string> => encrypt(body, await this.#keyOf(this.me));
}
