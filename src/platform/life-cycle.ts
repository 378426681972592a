/** The app has left the screen. */
export const isAway = (): boolean => document.visibilityState === "hidden";

/** Told when the app leaves the screen. Returns the function that ends the listening. */
export const onPaused = (listener: () => void): (() => void) => onVisibility("hidden", listener);

/** Told when the app is back on the screen. */
export const onResumed = (listener: () => void): (() => void) => onVisibility("visible", listener);

function onVisibility(state: DocumentVisibilityState, listener: () => void): () => void {
  const change = () => document.visibilityState === state && listener();
  document.addEventListener("visibilitychange", change);
  return () => document.removeEventListener("visibilitychange", change);
}
