import type { RefObject } from "react";
import { useKeys } from "../hooks/use-keys";

const steps: Record<string, (viewport: number) => number> = {
  ArrowDown: () => 300,
  ArrowUp: () => -300,
  PageDown: (viewport) => viewport,
  PageUp: (viewport) => -viewport,
};

/** Lets the keyboard scroll a list, without a click into it first. */
export const useScrollKeys = (scroller: RefObject<HTMLElement | null>): void =>
  useKeys(scroller, (key) => {
    const view = scroller.current!;
    const step = steps[key]?.(view.clientHeight);
    if (step) view.scrollBy({ top: step, behavior: "smooth" });
    return step !== undefined;
  });
