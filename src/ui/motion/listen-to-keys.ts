/**
 * Gives a view that fills the screen its keys without a click into it first. `press` returns true for a key that it
 * has used. A view that is hidden or lies under something else hears nothing.
 */
export function listenToKeys(view: Element, press: (key: string) => boolean): () => void {
  const listener = (event: KeyboardEvent) => {
    const { target, key, defaultPrevented, ctrlKey, metaKey, altKey } = event;
    const isTaken = target instanceof Element && target.closest("input, textarea, select, [role=slider]");
    if (defaultPrevented || ctrlKey || metaKey || altKey || isTaken) return;
    if (view.closest("[inert]") || !view.checkVisibility({ visibilityProperty: true })) return;
    if (press(key)) event.preventDefault();
  };
  document.addEventListener("keydown", listener);
  return () => document.removeEventListener("keydown", listener);
}
