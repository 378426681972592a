/** How much of the window's height the on-screen keyboard covers, in pixels. */
export function keyboardHeight(): number {
  const seen = globalThis.visualViewport;
  const covered = seen ? innerHeight - seen.height * seen.scale : 0;
  // The bars of a browser cover less.
  return covered > 100 ? Math.round(covered) : 0;
}

/** Returns the function that ends the listening. */
export function onKeyboardChange(listener: () => void): () => void {
  visualViewport?.addEventListener("resize", listener);
  return () => visualViewport?.removeEventListener("resize", listener);
}
