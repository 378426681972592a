import { clockTime } from "~/core/clock-time";

/** How long a video or voice is, as readers write it. Peers send "0:01:05" of the one and "00 : 07" of the other. */
export function lengthText(time: string | null | undefined): string | null {
  const parts = time ? time.split(":").map(Number) : [];
  const seconds = parts.reduce((sum, part) => 60 * sum + part, 0);
  return parts.length > 1 && seconds >= 0 && seconds < 360_000 ? clockTime(seconds) : null;
}
