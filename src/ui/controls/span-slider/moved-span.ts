import type { Span } from "~/media/composition";
import { clamp } from "../../motion/point";

export type Handle = "from" | "to" | "both";

export interface SpanLimits {
  /** What the strip shows, in seconds. */
  range: Span;
  shortest: number;
  longest: number;
}

/**
 * The span after one of its ends, or all of it, was moved by so many seconds. An end that would make it too long takes
 * the other one along.
 */
export function movedSpan([from, to]: Span, handle: Handle, by: number, limits: SpanLimits): Span {
  const { range, shortest, longest } = limits;
  const [first, last] = range;
  if (handle === "both") {
    const start = clamp(from + by, first, last - (to - from));
    return [start, start + to - from];
  }
  if (handle === "from") {
    const start = clamp(from + by, first, Math.max(first, to - shortest));
    return [start, Math.min(to, start + longest)];
  }
  const end = clamp(to + by, Math.min(last, from + shortest), last);
  return [Math.max(from, end - longest), end];
}
