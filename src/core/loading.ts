import { Notifier } from "./notifier";
import { done, type Failure, type Outcome } from "./outcome";

interface LoadingState<Value> {
  /** Null until it has come. */
  value: Value | null;
  isBusy: boolean;
  /** Why there is nothing to show. */
  failure: Failure | null;
}

/** One thing that a screen loads, and loads anew. What is shown stays where that fails. */
export class Loading<Value> {
  readonly state = new Notifier<LoadingState<Value>>({ value: null, isBusy: false, failure: null });
  /** The latest request; the answer to an earlier one comes too late. */
  #asked: object | null = null;

  constructor(readonly load: () => Promise<Outcome<Value>>) {}

  start(): void {
    void this.refresh();
  }

  async refresh(): Promise<Outcome> {
    const request = {};
    this.#asked = request;
    this.state.set({ value: this.state.value.value, isBusy: true, failure: null });
    const loaded = await this.load();
    if (this.#asked !== request) return done;
    const { value } = this.state.value;
    this.state.set(
      loaded.ok
        ? { value: loaded.value, isBusy: false, failure: null }
        : { value, isBusy: false, failure: value === null ? loaded : null },
    );
    return loaded.ok ? done : loaded;
  }

  close(): void {
    this.#asked = null;
  }
}

/** Loads each thing once, however many places show it: `const loadingOf = loadOnce(load)`. */
export function loadOnce<Key, Value>(
  load: (key: Key) => Promise<Outcome<Value>>,
): (key: Key) => Loading<Value> {
  const known = new Map<Key, Loading<Value>>();
  return (key) => {
    const loading = known.get(key) ?? new Loading(() => load(key));
    if (!known.has(key)) loading.start();
    known.set(key, loading);
    return loading;
  };
}
