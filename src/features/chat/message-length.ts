import { clockTime } from "~/core/clock-time";

/** How long a video or voice is. Peers send "0:01:05" of the one and "00 : 07" of the other. */
export function secondsOf(time: string | null | undefined): number | null {
  const parts = time ? time.split(":").map(Number) : [];
  const seconds = parts.reduce((sum, part) => 60 * sum + part, 0);
  return parts.length > 1 && seconds >= 0 && seconds < 360_000 ? seconds : null;
}

/** The same as readers write it. */
export function lengthText(time: string | null | undefined): string | null {
  const seconds = secondsOf(time);
  return seconds === null ? null : clockTime(seconds);
}

const twoDigits = (parts: readonly number[]): string[] =>
  parts.map((part) => String(Math.floor(part) % 60).padStart(2, "0"));

export const videoTime = (seconds: number): string =>
  [Math.floor(seconds / 3600), ...twoDigits([seconds / 60, seconds])].join(":");

export const voiceTime = (seconds: number): string => twoDigits([seconds / 60, seconds]).join(" : ");
