import { Notifier } from "./notifier";

/**
 * A state machine: events wait in a queue and are handled one at a time, to the end; every state that the
 * handling yields is delivered, unless the machine says that it is the `same` as the last one.
 */
export abstract class Bloc<Event, State> {
  /** The latest state, and every one to come. */
  readonly states: Notifier<State>;
  readonly #waiting: Event[] = [];
  readonly #concurrent: boolean;
  #handling = false;
  #closed = false;

  constructor(initial: State, options: { concurrent?: boolean } = {}) {
    this.states = new Notifier(initial);
    this.#concurrent = options.concurrent ?? false;
  }

  get state(): State {
    return this.states.value;
  }

  get isClosed(): boolean {
    return this.#closed;
  }

  protected abstract handle(event: Event): AsyncGenerator<State, void, void>;

  protected same(_last: State, _next: State): boolean {
    return false;
  }

  /** An event after `close` is dropped. */
  add(event: Event): void {
    if (this.#closed) return;
    if (this.#concurrent) {
      void this.#run(event);
      return;
    }
    this.#waiting.push(event);
    if (!this.#handling) void this.#drain();
  }

  close(): void {
    this.#closed = true;
    this.#waiting.length = 0;
  }

  async #drain(): Promise<void> {
    this.#handling = true;
    while (this.#waiting.length > 0) await this.#run(this.#waiting.shift()!);
    this.#handling = false;
  }

  async #run(event: Event): Promise<void> {
    try {
      for await (const state of this.handle(event)) {
        if (this.#closed) return;
        if (!this.same(this.state, state)) this.states.set(state);
      }
    } catch (error) {
      reportError(error);
    }
  }
}
