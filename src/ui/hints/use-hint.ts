import { useEffect, useRef } from "react";
import { type Hint, hintIsDue, hintWasShown } from "~/data/store/hints";
import { type CoachMark, showCoachMarks } from "./coach-marks";

/** Explains something the first time that the account sees it, once what it is about has come to rest. */
export function useHint(hint: Hint | undefined, marks: () => readonly CoachMark[], delayMs = 500): void {
  const latest = useRef(marks);
  latest.current = marks;
  useEffect(() => {
    if (!hint || !hintIsDue(hint)) return;
    const timer = setTimeout(() => {
      hintWasShown(hint);
      showCoachMarks(latest.current());
    }, delayMs);
    return () => clearTimeout(timer);
  }, [hint, delayMs]);
}
