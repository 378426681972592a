const seen = globalThis.visualViewport;
let height = 0;

// Only when something has changed: to ask has the browser lay out the page.
seen?.addEventListener("resize", () => {
  const covered = innerHeight - seen.height * seen.scale;
  // The bars of a browser cover less.
  height = covered > 100 ? Math.round(covered) : 0;
  settle();
});

/*
 * An iPhone pushes the whole page up for a field that its keyboard covers. Most fields rise above the keyboard by
 * themselves: once they have, the page comes down again.
 */
if (seen) addEventListener("scroll", settle, { passive: true });

let settling = 0;
function settle(): void {
  clearTimeout(settling);
  settling = window.setTimeout(lowerPage, 250);
}

function lowerPage(): void {
  const field = document.activeElement;
  if (!height || !scrollY || !field || seen!.scale > 1.01) return;
  const needed = field.getBoundingClientRect().bottom + scrollY + 8 - seen!.height;
  scrollTo(0, Math.max(0, Math.min(scrollY, needed)));
}

/** How much of the window's height the on-screen keyboard covers, in pixels. */
export const keyboardHeight = (): number => height;

/** Returns the function that ends the listening. */
export function onKeyboardChange(listener: () => void): () => void {
  seen?.addEventListener("resize", listener);
  return () => seen?.removeEventListener("resize", listener);
}
