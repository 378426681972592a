import { hasRoomToScroll } from "./room-to-scroll";

/** A row that has the focus scrolls with the arrow keys. */
const scrollsRow = (target: Element, view: Element, key: string): boolean =>
  /^Arrow(Left|Right)$/.test(key) && hasRoomToScroll(target, view, "x", key === "ArrowRight");

/**
 * Gives a view that fills the screen its keys without a click into it first. `press` returns true for a key that it
 * has used. A view that is hidden or lies under something else hears nothing.
 */
export function listenToKeys(view: Element, press: (key: string) => boolean): () => void {
  const listener = (event: KeyboardEvent) => {
    const { target, key, defaultPrevented, ctrlKey, metaKey, altKey } = event;
    const isTaken = target instanceof Element && target.closest("input, textarea, select, [role=slider]");
    if (defaultPrevented || ctrlKey || metaKey || altKey || isTaken) return;
    if (view.closest("[inert], [aria-hidden=true]") || !view.checkVisibility({ visibilityProperty: true }))
      return;
    if (target instanceof Element && scrollsRow(target, view, key)) return;
    if (press(key)) event.preventDefault();
  };
  document.addEventListener("keydown", listener);
  return () => document.removeEventListener("keydown", listener);
}
