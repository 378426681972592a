import { type PointerEvent, type SyntheticEvent, useRef } from "react";

const longPressMs = 500;

/** Lets an element answer a long press with `act`, and nothing else then: no click, no menu of the browser. */
export function useLongPress(act: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasActed = useRef(false);
  const end = () => {
    clearTimeout(timer.current);
    // A click follows at once, if at all.
    setTimeout(() => {
      hasActed.current = false;
    });
  };
  return {
    onPointerDown({ isPrimary, button }: PointerEvent) {
      if (!isPrimary || button !== 0) return;
      timer.current = setTimeout(() => {
        hasActed.current = true;
        act();
      }, longPressMs);
    },
    onPointerUp: end,
    onPointerCancel: end,
    onPointerLeave: end,
    onClickCapture: (event: SyntheticEvent) => hasActed.current && event.stopPropagation(),
    onContextMenu: (event: SyntheticEvent) => event.preventDefault(),
  };
}
