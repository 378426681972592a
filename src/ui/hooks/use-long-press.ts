import { type PointerEvent, type SyntheticEvent, useRef } from "react";
import { isDragging } from "../motion/gesture";

interface LongPressOptions {
  /** How long a finger rests until it acts. */
  afterMs?: number;
  /** The finger has left after it acted. */
  onEnd?: () => void;
}

/** Lets an element answer a long press with `act`, and nothing else then: no click, no menu of the browser. */
export function useLongPress(act: () => void, { afterMs = 500, onEnd }: LongPressOptions = {}) {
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
      timer.current = setTimeout(() => {
        if (isDragging(pointerId)) return;
        hasActed.current = true;
        isHeld.current = true;
        // A mouse may leave it meanwhile, as a finger may.
        if (onEnd) (target as Element).setPointerCapture(pointerId);
        act();
      }, afterMs);
    },
    onPointerUp: end,
    onPointerCancel: end,
    onPointerLeave: end,
    onClickCapture: (event: SyntheticEvent) => hasActed.current && event.stopPropagation(),
    onContextMenu: (event: SyntheticEvent) => event.preventDefault(),
  };
}
