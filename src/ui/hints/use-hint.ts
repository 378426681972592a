import { useEffect, useEffectEvent } from "react";
import { onTheirWay } from "~/data/outbox/on-their-way";
import { type Hint, hintIsDue, hintWasShown } from "~/data/settings/hints";
import { isAway, onResumed } from "~/platform/life-cycle";
import type { CoachMark } from "./coach-marks";
import { placeOf } from "./place-of";

/** Hints keep apart: from each other, from the app's start, which is for watching, and from what was just published. */
const pauseMs = 60_000;
let lastBusy = 0;
const isTooSoon = () => performance.now() - lastBusy < pauseMs;

/**
 * Explains something the first time that the account sees it, once it has rested in view for `delayMs`. `hint` is
 * undefined while there is nothing to explain.
 */
export function useHint(hint: Hint | undefined, marks: () => readonly CoachMark[], delayMs = 500): void {
  const marksNow = useEffectEvent(marks);
  useEffect(() => {
    if (!hint || !hintIsDue(hint)) return;
    let isOver = false;
    // Nothing comes over what a finger holds, or somebody writes, or over a message, or while nobody looks.
    const look = () =>
      isOver || isAway() || document.querySelector(":active, :is(input, textarea):focus, [data-toast]")
        ? undefined
        : marksNow()
            .map(({ target }) => target && placeOf(target))
            .find((place) => place !== null);
    let last: string | undefined;
    const timer = setInterval(async () => {
      if (onTheirWay.value.length > 0) lastBusy = performance.now();
      const place = look();
      const rests = place !== undefined && place === last;
      last = place;
      if (!rests || isTooSoon()) return;
      const { showCoachMarks } = await import("./coach-marks");
      // Meanwhile something may have come over it, or another hint.
      if (look() !== place || !hintIsDue(hint) || isTooSoon()) return;
      clearInterval(timer);
      hintWasShown(hint);
      lastBusy = performance.now();
      showCoachMarks(marksNow());
    }, delayMs);
    // Whoever comes back comes for something else.
    const stop = onResumed(() => {
      lastBusy = performance.now();
    });
    return () => {
      isOver = true;
      stop();
      clearInterval(timer);
    };
  }, [hint, delayMs]);
}
