/** Milliseconds by which the server's clock is ahead of the phone's, which may be set to anything. */
let ahead = 0;

/** A difference that a signature doesn't mind. */
const slightMs = 60_000;

/** The server's time, as its answers tell it. Signatures name it. */
export const serverClock = {
  now: (): number => Date.now() + ahead,

  /** Reads the "date" of an answer. True where the time so far was wrong: what was signed with it may be refused for that. */
  learn(date: string | null): boolean {
    const told = Date.parse(date ?? "");
    if (Number.isNaN(told)) return false;
    const error = told - serverClock.now();
    if (Math.abs(error) < slightMs) return false;
    ahead += error;
    return true;
  },
};
