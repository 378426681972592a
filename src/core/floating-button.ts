import { Notifier } from "./notifier";

/** How the action button over the tabs is drawn; at size 0 it is away. */
export const floatingButton = new Notifier({ size: 50, opacity: 1 });

const dimAfterMs = 3000;
const hidings = new Set<symbol>();
let dimming: ReturnType<typeof setTimeout> | undefined;

/** Takes the button away until the returned function is called. */
export function hideTemporaryFab(): () => void {
  const hiding = Symbol();
  hidings.add(hiding);
  clearTimeout(dimming);
  floatingButton.set({ size: 0, opacity: 0 });
  return () => {
    hidings.delete(hiding);
    resetShowFabTimer();
  };
}

/** Shows the button in full, unless it is hidden, and lets it dim again. Every touch asks for it. */
export function resetShowFabTimer(): void {
  if (hidings.size > 0) return;
  clearTimeout(dimming);
  floatingButton.set({ size: 50, opacity: 1 });
  dimming = setTimeout(() => floatingButton.set({ size: 50, opacity: 0.5 }), dimAfterMs);
}
