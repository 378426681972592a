/** Why something that was asked of the server didn't happen. */
export interface Failure {
  readonly ok: false;
  /**
   * "offline": no answer came, and nobody knows whether it has happened. "refused": the server said no. "outdated": it
   * takes code that only the newest build has.
   */
  readonly why: "offline" | "refused" | "outdated";
  /** That of the answer; null where none came. */
  readonly status: number | null;
  /** The app has already said what this means: the user was logged out. */
  readonly isSaid?: true;
}

/** How something went that was asked of the server. Whoever asked knows what to say. */
export type Outcome<Value = void> = { readonly ok: true; readonly value: Value } | Failure;

export const done: Outcome = { ok: true, value: undefined };
export const succeeded = <Value>(value: Value): Outcome<Value> => ({ ok: true, value });
export const refused = (status: number): Failure => ({ ok: false, why: "refused", status });
export const noAnswer: Failure = { ok: false, why: "offline", status: null };
export const outdated: Failure = { ok: false, why: "outdated", status: null };

/** Whether the server is too busy to answer, or broken: that says nothing about what was asked. */
export const isBusy = (outcome: Outcome<unknown>): boolean => !outcome.ok && outcome.status! >= 429;

/** The same outcome with what `read` makes of the value. */
export const mapped = <From, To>(outcome: Outcome<From>, read: (value: From) => To): Outcome<To> =>
  outcome.ok ? succeeded(read(outcome.value)) : outcome;
