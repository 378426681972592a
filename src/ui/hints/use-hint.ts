import { useEffect, useEffectEvent } from "react";
import { type Hint, hintIsDue, hintWasShown } from "~/data/settings/hints";
import type { CoachMark } from "./coach-marks";

/** What lies under a sheet or screen can't be explained, nor what is on its way out. */
const isInReach = ({ target }: CoachMark) => target !== null && !target.closest("[inert], [data-closing]");

/**
 * Explains something the first time that the account sees it, once it has rested in view for a moment. `hint` is
 * undefined while there is nothing to explain.
 */
export function useHint(hint: Hint | undefined, marks: () => readonly CoachMark[], delayMs = 500): void {
  const marksNow = useEffectEvent(marks);
  useEffect(() => {
    if (!hint || !hintIsDue(hint)) return;
    const timer = setInterval(() => {
      const now = marksNow();
      if (!now.some(isInReach)) return;
      clearInterval(timer);
      hintWasShown(hint);
      void import("./coach-marks").then(({ showCoachMarks }) => showCoachMarks(now));
    }, delayMs);
    return () => clearInterval(timer);
  }, [hint, delayMs]);
}
