/** Milliseconds by which the server's clock is ahead of the phone's, which may be set to anything. */
let ahead = 0;

/** The server's time, as its answers tell it. Signatures name it. */
export const serverClock = {
  get ahead(): number {
    return ahead;
  },
  now: (): number => Date.now() + ahead,
  /** Reads the "date" of an answer: a second between the moment in which its request left, by the phone's clock, and now. */
  learn(date: string | null, leftAt: number): void {
    const told = Date.parse(date ?? "");
    if (told) ahead = Math.min(Math.max(ahead, told - Date.now()), told + 1000 - leftAt);
  },
};
