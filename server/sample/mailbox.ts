import type { Reader } from "./access";

/** Something that happened, as other devices are told. The data is written for whoever reads it. */
export interface Message {
  /** The sign-in that did it; its own device isn't told. */
  session: string;
  deviceId: string;
  event: string;
  data: (reader: Reader) => object;
}

/** How long a reader waits for something to tell, in milliseconds. */
const patience = 25_000;

/** What one account's devices are told, in order. Each device reads on from where it stopped. */
export class Mailbox {
  readonly #messages: Message[] = [];
  readonly #waiting = new Set<() => void>();

  get end(): number {
    return this.#messages.length;
  }

  add(message: Message): void {
    this.#messages.push(message);
    for (const look of this.#waiting) look();
  }

  /** The messages from an offset on. Where there are none it waits for one, but not once the reader has left. */
  async read(offset: number, session: string, left: AbortSignal): Promise<Message[]> {
    const news = () => this.#messages.slice(offset).filter((message) => message.session !== session);
    if (news().length === 0 && !left.aborted) {
      await new Promise<void>((resolve) => {
        const end = () => {
          clearTimeout(timer);
          this.#waiting.delete(look);
          left.removeEventListener("abort", end);
          resolve();
        };
        const look = () => news().length > 0 && end();
        const timer = setTimeout(end, patience);
        this.#waiting.add(look);
        left.addEventListener("abort", end);
      });
    }
    return news();
  }
}
