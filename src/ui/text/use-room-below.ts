import { type RefObject, useEffect, useState } from "react";

/** What stays free between the field, the list and the lower edge. */
const reserve = 60;
/** A change of height by more than this is the keyboard's. */
const keyboardHeight = 120;

/** How high a list under the field can be, above the keyboard. Without the keyboard a field isn't in use any more. */
export function useRoomBelow(field: RefObject<HTMLElement | null>, isUsed: boolean): number {
  const [room, setRoom] = useState(300);

  useEffect(() => {
    const viewport = window.visualViewport;
    if (!isUsed || !viewport) return;
    let lowest = viewport.height;
    const measure = () => {
      if (viewport.height > lowest + keyboardHeight) return field.current?.blur();
      lowest = Math.min(lowest, viewport.height);
      const { bottom } = field.current!.getBoundingClientRect();
      setRoom(Math.max(0, viewport.offsetTop + viewport.height - bottom - reserve));
    };
    measure();
    viewport.addEventListener("resize", measure);
    document.addEventListener("scroll", measure, { capture: true, passive: true });
    // A sheet takes a moment to rise above the keyboard, and its field with it.
    document.addEventListener("transitionend", measure);
    return () => {
      viewport.removeEventListener("resize", measure);
      document.removeEventListener("scroll", measure, { capture: true });
      document.removeEventListener("transitionend", measure);
    };
  }, [field, isUsed]);

  return room;
}
