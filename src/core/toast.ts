import { Notifier } from "./notifier";
import { text } from "./translations";

export interface Toast {
  message: string;
  place: "top" | "center" | "bottom";
  seconds: number;
  background: string;
}

/** The toast asked for last; the app's toast host shows each one. */
export const toasts = new Notifier<Toast | null>(null);

export function showToast(message: string, options: Partial<Omit<Toast, "message">> = {}): void {
  toasts.set({ message, place: "center", seconds: 2, background: "rgb(0 0 0 / 87%)", ...options });
}

/** The grey behind messages that stay long. */
export const longToast = { seconds: 10, background: "#616161" };

/** Says that a request ended without a usable reply. */
export function showToastTimeOut(): void {
  showToast(text("Check your Internet Connection and try again."), { background: "rgb(0 0 0 / 67%)" });
}
