/** A value that is kept, with the listeners who want to hear when it is set. */
export class Notifier<T> {
  #listeners = new Set<(value: T) => void>();
  /** How often listeners were told. It tells apart two deliveries of one and the same object. */
  deliveries = 0;

  constructor(public value: T) {}

  /** Keeps the value and tells every listener, also when it equals the last one. */
  set(value: T): void {
    this.value = value;
    this.notify();
  }

  notify(): void {
    this.deliveries++;
    for (const listener of [...this.#listeners]) {
      try {
        listener(this.value);
      } catch (error) {
        reportError(error);
      }
    }
  }

  /** Returns the function that ends the listening. */
  listen = (listener: (value: T) => void): (() => void) => {
    const own = (value: T) => listener(value);
    this.#listeners.add(own);
    return () => this.#listeners.delete(own);
  };
}

interface Listenable {
  listen(listener: () => void): () => void;
}

/** Listens to several notifiers as if they were one. */
export const listenToAll =
  (...notifiers: readonly Listenable[]) =>
  (listener: () => void): (() => void) => {
    const stops = notifiers.map((notifier) => notifier.listen(listener));
    return () => {
      for (const stop of stops) stop();
    };
  };
