import { text } from "../../texts";

/** In milliseconds. */
export const day = 86_400_000;

/** What is left in the three largest units that count, each with its name. */
export function timeLeft(milliseconds: number) {
  const seconds = Math.max(0, Math.floor(milliseconds / 1000));
  const all = [
    [Math.floor(seconds / 86_400), text("Days")],
    [Math.floor(seconds / 3600) % 24, text("Hours")],
    [Math.floor(seconds / 60) % 60, text("Minutes")],
    [seconds % 60, text("Seconds")],
  ] as const;
  return milliseconds >= day ? all.slice(0, 3) : all.slice(1);
}
