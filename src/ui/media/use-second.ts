import { useEffect, useEffectEvent } from "react";

/** Whatever runs: a video, a sound, a composition. */
export interface Clock {
  readonly currentTime: number;
}

/** Tells the second at which something is, as soon as it is another one. */
export function useSecond(clock: Clock | null | undefined, tell: (second: number) => void): void {
  const tellNow = useEffectEvent(tell);
  useEffect(() => {
    if (!clock) return;
    let last = Number.NaN;
    let frame = requestAnimationFrame(function look() {
      const second = clock.currentTime;
      if (!Object.is(second, last)) tellNow(second);
      last = second;
      frame = requestAnimationFrame(look);
    });
    return () => cancelAnimationFrame(frame);
  }, [clock]);
}
