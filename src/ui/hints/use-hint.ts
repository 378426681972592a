import { useEffect, useEffectEvent } from "react";
import { type Hint, hintIsDue, hintWasShown } from "~/data/settings/hints";
import type { CoachMark } from "./coach-marks";

/** Where something stands, if it can be explained: not under a sheet or screen, on its way out, or hidden. */
function placeOf({ target }: CoachMark): string | null {
  if (!target || target.closest("[inert], [data-closing], :disabled")) return null;
  const { x, y, width, height } = target.getBoundingClientRect();
  const isInView = x >= 0 && y >= 0 && x + width <= innerWidth && y + height <= innerHeight;
  return isInView && width > 0 ? [x, y].map(Math.round).join() : null;
}

/** Whoever looks around for the first time isn't held up at every turn. */
const pauseMs = 60_000;
let lastShown = Number.NEGATIVE_INFINITY;

/**
 * Explains something the first time that the account sees it, once it has rested in view for `delayMs`. `hint` is
 * undefined while there is nothing to explain.
 */
export function useHint(hint: Hint | undefined, marks: () => readonly CoachMark[], delayMs = 500): void {
  const marksNow = useEffectEvent(marks);
  useEffect(() => {
    if (!hint || !hintIsDue(hint)) return;
    let isOver = false;
    // Nothing comes between a finger and what it holds, or over a message.
    const look = () =>
      isOver || document.querySelector(":active, [data-toast]")
        ? undefined
        : marksNow()
            .map(placeOf)
            .find((place) => place !== null);
    let last: string | undefined;
    const timer = setInterval(async () => {
      const place = look();
      const rests = place !== undefined && place === last;
      last = place;
      if (!rests || performance.now() - lastShown < pauseMs) return;
      const { showCoachMarks } = await import("./coach-marks");
      // Meanwhile something may have come over it.
      if (look() !== place || !hintIsDue(hint)) return;
      clearInterval(timer);
      hintWasShown(hint);
      lastShown = performance.now();
      showCoachMarks(marksNow());
    }, delayMs);
    return () => {
      isOver = true;
      clearInterval(timer);
    };
  }, [hint, delayMs]);
}
