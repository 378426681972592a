import { Notifier } from "./notifier";
import type { Failure } from "./outcome";
import { commonText as text } from "./translations";

export interface Toast {
  message: string;
  seconds: number;
}

/** The toast asked for last; the app's toast host shows each one. */
export const toasts = new Notifier<Toast | null>(null);

export function showToast(message: string, options: Partial<Omit<Toast, "message">> = {}): void {
  toasts.set({ message, seconds: 2, ...options });
}

/** A failure in the user's words. A refusal is never blamed on the connection. */
export function failureText({ why, status }: Failure): string {
  if (why === "offline") return text("Check your internet connection and try again.");
  if (why === "outdated") return text("Tavlo has a new version. Update it to go on.");
  if (status === 429) return text("Not so fast! Try again later.");
  if (status === 404) return text("This is no longer available.");
  return text("Something went wrong. Please try again.");
}

export function showFailure(failure: Failure, options?: Parameters<typeof showToast>[1]): void {
  if (!failure.isSaid) showToast(failureText(failure), options);
}
