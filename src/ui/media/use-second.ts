import { type RefObject, useEffect, useEffectEvent } from "react";

/** Tells the second at which a video or sound is, as soon as it is another one. The element may come later. */
export function useSecond(
  media: RefObject<HTMLMediaElement | null> | undefined,
  tell: (second: number) => void,
): void {
  const tellNow = useEffectEvent(tell);
  useEffect(() => {
    if (!media) return;
    let last = Number.NaN;
    let frame = requestAnimationFrame(function look() {
      const second = media.current?.currentTime ?? last;
      if (!Object.is(second, last)) tellNow(second);
      last = second;
      frame = requestAnimationFrame(look);
    });
    return () => cancelAnimationFrame(frame);
  }, [media]);
}
