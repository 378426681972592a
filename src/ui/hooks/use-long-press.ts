import { type PointerEvent, type SyntheticEvent, useRef } from "react";
import { isDragging, keepStill } from "../motion/gesture";

interface LongPressOptions {
  /** How long a finger rests until it acts. */
  afterMs?: number;
  /** How long it may still tap or drag, where that is longer. */
  freeMs?: number;
  /** The finger has left after it acted. */
  onEnd?: () => void;
}

/** Lets an element answer a long press with `act`, and nothing else then: no click, no drag, no menu of the browser. */
export function useLongPress(act: () => void, { afterMs = 500, freeMs = 0, onEnd }: LongPressOptions = {}) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasActed = useRef(false);
  const isHeld = useRef(false);
  const end = () => {
    clearTimeout(timer.current);
    if (isHeld.current) onEnd?.();
    isHeld.current = false;
    // A click follows at once, if at all.
    setTimeout(() => {
      hasActed.current = false;
    });
  };
  return {
    onPointerDown({ isPrimary, button, pointerId, target }: PointerEvent) {
      // A slider within is there to be held.
      if (!isPrimary || button !== 0 || target instanceof HTMLInputElement) return;
      const rest = (ms: number, then: () => void) => {
        timer.current = setTimeout(() => !isDragging(pointerId) && then(), ms);
      };
      const bind = () => {
        hasActed.current = true;
        keepStill(pointerId);
      };
      rest(afterMs, () => {
        if (freeMs > afterMs) rest(freeMs - afterMs, bind);
        else bind();
        isHeld.current = true;
        // A mouse may leave it meanwhile, as a finger may.
        if (onEnd) (target as Element).setPointerCapture(pointerId);
        act();
      });
    },
    onPointerUp: end,
    onPointerCancel: end,
    onPointerLeave: end,
    onClickCapture: (event: SyntheticEvent) => hasActed.current && event.stopPropagation(),
    onContextMenu: (event: SyntheticEvent) => event.preventDefault(),
  };
}
