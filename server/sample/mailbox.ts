import type { Reader } from "./access";

/** In up to 15 characters, as the device names itself. */
export interface Device {
  id: string;
}

/** Something that happened, as an account's devices are told. The data is written for whoever reads it. */
export interface Message {
  /** The device that did it. It is told as well. */
  doer: Device;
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
  async read(offset: number, left: AbortSignal): Promise<Message[]> {
    const news = () => this.#messages.slice(offset);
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
