import { type Failure, refused } from "./outcome";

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
