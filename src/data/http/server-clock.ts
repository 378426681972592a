/** Milliseconds by which the server's clock is ahead of the phone's, which may be set to anything. */
let ahead = 0;
/** A difference that a signature doesn't mind. */
const slightMs = 60_000;

/** The server's time, as its answers tell it. Signatures name it. */
export const serverClock = {
  get ahead(): number {
    return ahead;
  },
  now: (): number => Date.now() + ahead,
  /** Reads the "date" of an answer. */
  learn(date: string | null): void {
    const error = Date.parse(date ?? "") - serverClock.now();
    if (Math.abs(error) >= slightMs) ahead += error;
  },
};
