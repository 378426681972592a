import { Notifier } from "./notifier";
import { type TextKey, text } from "./translations";

export interface Toast {
  message: string;
  place: "top" | "center" | "bottom";
  seconds: number;
  background: string;
}

/** The toast asked for last; the app's toast host shows each one. */
export const toasts = new Notifier<Toast | null>(null);

let lastShownAt = Number.NEGATIVE_INFINITY;

export function showToast(message: string, options: Partial<Omit<Toast, "message">> = {}): void {
  lastShownAt = performance.now();
  toasts.set({ message, place: "center", seconds: 2, background: "rgb(0 0 0 / 87%)", ...options });
}

const translucent = "rgb(0 0 0 / 67%)";

/** Short messages by their key in the translations. */
export const showTopToast = (key: TextKey): void =>
  showToast(text(key), { place: "top", background: translucent });
export const showCenterToast = (key: TextKey): void => showToast(text(key), { background: translucent });

/** The grey behind messages that stay long. */
export const longToast = { seconds: 10, background: "#616161" };

/** Says that a request ended without a usable reply. Where the server refused, its reason has come up just before. */
export function showToastTimeOut(): void {
  if (performance.now() - lastShownAt > 100) showCenterToast("Check your Internet Connection and try again.");
}
