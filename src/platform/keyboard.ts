const seen = globalThis.visualViewport;
let height = 0;

// Only when something has changed: to ask has the browser lay out the page.
seen?.addEventListener("resize", () => {
  const covered = innerHeight - seen.height * seen.scale;
  // The bars of a browser cover less.
  height = covered > 100 ? Math.round(covered) : 0;
});

/** How much of the window's height the on-screen keyboard covers, in pixels. */
export const keyboardHeight = (): number => height;

/** Returns the function that ends the listening. */
export function onKeyboardChange(listener: () => void): () => void {
  seen?.addEventListener("resize", listener);
  return () => seen?.removeEventListener("resize", listener);
}
