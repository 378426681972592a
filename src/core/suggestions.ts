import { Notifier } from "./notifier";

const restMs = 300;

/**
 * Looks up suggestions for a text that is being typed: once it has rested, and one lookup at a time. What was typed
 * during a lookup is looked up right after it.
 */
export class Suggestions {
  /** The last answer; empty while a lookup is under way, and when it failed. */
  readonly found = new Notifier<readonly string[]>([]);
  readonly #suggest: (text: string) => Promise<readonly string[]>;
  #text = "";
  #resting: ReturnType<typeof setTimeout> | undefined;
  #isLooking = false;
  #isStale = false;

  constructor(suggest: (text: string) => Promise<readonly string[]>) {
    this.#suggest = suggest;
  }

  /** The field was entered: what it holds is looked up at once, an empty text too. */
  start(text: string): void {
    this.#text = text;
    void this.#look();
  }

  change(text: string): void {
    this.#text = text;
    clearTimeout(this.#resting);
    this.#resting = setTimeout(() => void this.#look(), restMs);
  }

  stop(): void {
    clearTimeout(this.#resting);
    this.#isStale = false;
  }

  async #look(): Promise<void> {
    this.#isStale = true;
    if (this.#isLooking) return;
    this.#isLooking = true;
    while (this.#isStale) {
      this.#isStale = false;
      this.found.set([]);
      const found = await this.#suggest(this.#text).catch(() => []);
      if (!this.#isStale) this.found.set(found);
    }
    this.#isLooking = false;
  }
}
