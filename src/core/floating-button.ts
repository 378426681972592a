import { Notifier } from "./notifier";

/** How the action button over the tabs is drawn; at size 0 it is away. */
export const floatingButton = new Notifier({ size: 50, opacity: 1 });

const dimAfterMs = 3000;
let isTemporaryHidden = false;
let dimming: ReturnType<typeof setTimeout> | undefined;

/** Takes the button away until somebody shows it by force. */
export function hideTemporaryFab(): void {
  isTemporaryHidden = true;
  clearTimeout(dimming);
  floatingButton.set({ size: 0, opacity: 0 });
}

/** Shows the button in full and lets it dim again. Every touch asks for it; only `force` brings a hidden one back. */
export function resetShowFabTimer(force: boolean): void {
  if (isTemporaryHidden && !force) return;
  isTemporaryHidden = false;
  clearTimeout(dimming);
  floatingButton.set({ size: 50, opacity: 1 });
  dimming = setTimeout(() => floatingButton.set({ size: 50, opacity: 0.5 }), dimAfterMs);
}
