import type { Motion } from "./motion";

export interface Animation {
  /** Leaves everything where it is. */
  stop(): void;
  /** Writes the value of this very moment. */
  catchUp(): void;
  /** Resolves when it has arrived or was stopped. */
  finished: Promise<void>;
}

const calm = globalThis.matchMedia?.("(prefers-reduced-motion: reduce)");

/** Whether the user wants no motion but what they ask for. */
export const isCalm = (): boolean => calm?.matches ?? false;

/** Calls `write` on every frame until the motion has arrived. Where the user wants no motion, it arrives at once. */
export function animate(motion: Motion, write: (value: number) => void): Animation {
  let arrive = () => {};
  const finished = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  const start = performance.now();
  let frame = 0;
  const at = (now: number) => motion(isCalm() ? Number.POSITIVE_INFINITY : Math.max(0, now - start) / 1000);
  const step = (now: number) => {
    const { value, done } = at(now);
    if (!done) frame = requestAnimationFrame(step);
    write(value);
    if (done) arrive();
  };
  frame = requestAnimationFrame(step);
  return {
    finished,
    catchUp: () => write(at(performance.now()).value),
    stop() {
      cancelAnimationFrame(frame);
      arrive();
    },
  };
}
