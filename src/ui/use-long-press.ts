import { type PointerEvent, type SyntheticEvent, useRef } from "react";

const longPressMs = 500;

/** Lets an element answer a long press with `act`; the click that ends the press is swallowed. */
export function useLongPress(act: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasActed = useRef(false);
  const end = () => clearTimeout(timer.current);
  return {
    onPointerDown(event: PointerEvent) {
      hasActed.current = false;
      if (!event.isPrimary || event.button !== 0) return;
      timer.current = setTimeout(() => {
        hasActed.current = true;
        act();
      }, longPressMs);
    },
    onPointerUp: end,
    onPointerCancel: end,
    onPointerLeave: end,
    onClickCapture(event: SyntheticEvent) {
      if (hasActed.current) event.stopPropagation();
    },
    /** The browser's own menu would cover what opens. */
    onContextMenu: (event: SyntheticEvent) => event.preventDefault(),
  };
}
