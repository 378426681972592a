import { origin, type Point } from "./point";

/** How far back movement counts, and how long a finger may rest before it counts as still. */
const horizonMs = 100;
const restMs = 40;

/** Tells how fast a finger moves when it leaves the screen. */
export class VelocityTracker {
  #samples: { time: number; at: Point }[] = [];

  add(time: number, at: Point): void {
    this.#samples = this.#samples.filter((sample) => time - sample.time <= horizonMs);
    this.#samples.push({ time, at });
  }

  /** In pixels per second; zero for a finger that rested. */
  at(time: number): Point {
    const samples = this.#samples.filter((sample) => time - sample.time <= horizonMs);
    const last = samples.at(-1);
    if (!last || samples.length < 2 || time - last.time > restMs) return origin;
    return { x: slope(samples, "x"), y: slope(samples, "y") };
  }
}

/** The straight line that fits the samples best. */
function slope(samples: readonly { time: number; at: Point }[], axis: "x" | "y"): number {
  const mean = (read: (sample: (typeof samples)[number]) => number) =>
    samples.reduce((sum, sample) => sum + read(sample), 0) / samples.length;
  const time = mean((sample) => sample.time);
  const place = mean((sample) => sample.at[axis]);
  const spread = mean((sample) => (sample.time - time) ** 2);
  const together = mean((sample) => (sample.time - time) * (sample.at[axis] - place));
  return spread > 0 ? (together / spread) * 1000 : 0;
}
