import { Notifier } from "./notifier";

/** How the action button over the tabs is drawn; at size 0 it is away. */
export const shortcutsButton = new Notifier({ size: 50, opacity: 1 });

const dimAfterMs = 3000;
const hidings = new Set<symbol>();
let dimming: ReturnType<typeof setTimeout> | undefined;

/** Takes the button away until the returned function is called. */
export function hideShortcutsButton(): () => void {
  const hiding = Symbol();
  hidings.add(hiding);
  clearTimeout(dimming);
  shortcutsButton.set({ size: 0, opacity: 0 });
  return () => {
    hidings.delete(hiding);
    showShortcutsButton();
  };
}

/** Shows the button in full, unless it is hidden, and lets it dim again. Every touch asks for it. */
export function showShortcutsButton(): void {
  if (hidings.size > 0) return;
  clearTimeout(dimming);
  shortcutsButton.set({ size: 50, opacity: 1 });
  dimming = setTimeout(() => shortcutsButton.set({ size: 50, opacity: 0.5 }), dimAfterMs);
}
