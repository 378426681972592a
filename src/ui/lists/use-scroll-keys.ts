import { type RefObject, useEffect } from "react";
import { useIsInView } from "../navigation";

const steps: Record<string, (viewport: number) => number> = {
  ArrowDown: () => 300,
  ArrowUp: () => -300,
  PageDown: (viewport) => viewport,
  PageUp: (viewport) => -viewport,
};

/** Lets the keyboard scroll the list that is on the screen, without a click into it first. */
export function useScrollKeys(scroller: RefObject<HTMLElement | null>): void {
  const isInView = useIsInView();
  useEffect(() => {
    if (!isInView) return;
    const press = (event: KeyboardEvent) => {
      const view = scroller.current;
      const step = steps[event.key];
      const isTaken =
        event.defaultPrevented ||
        (event.target as Element).closest("input, textarea, select, [role=slider], [role=dialog]");
      // A list in a tab that isn't shown has no size.
      if (!view?.clientHeight || !step || isTaken) return;
      event.preventDefault();
      view.scrollBy({ top: step(view.clientHeight), behavior: "smooth" });
    };
    document.addEventListener("keydown", press);
    return () => document.removeEventListener("keydown", press);
  }, [isInView, scroller]);
}
