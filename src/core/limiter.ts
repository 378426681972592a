import { type Failure, type Outcome, refused } from "./outcome";

/** Who changes their mind more often than this about one thing has to wait until it is loaded again. */
const mostChanges = 6;
const changes = new WeakMap<object, number>();

/** Counts how often the user has liked, followed or answered one and the same thing. */
export const limiter = {
  /** The server would ask to slow down as well. */
  refuses: (thing: object): Failure | null =>
    (changes.get(thing) ?? 0) >= mostChanges ? refused(429) : null,

  count(thing: object): void {
    changes.set(thing, (changes.get(thing) ?? 0) + 1);
  },
};

/** Whoever was told to slow down isn't asked again for so long. */
const restMs = 30_000;

/** The same request, which rests after a "not so fast". */
export function restful<Asked extends unknown[], Value>(
  ask: (...asked: Asked) => Promise<Outcome<Value>>,
): (...asked: Asked) => Promise<Outcome<Value>> {
  let restsUntil = 0;
  return async (...asked) => {
    if (performance.now() < restsUntil) return refused(429);
    const outcome = await ask(...asked);
    if (!outcome.ok && outcome.status === 429) restsUntil = performance.now() + restMs;
    return outcome;
  };
}
