import type { Point } from "~/ui/motion/point";

/** A transformation in the plane, in the order of the style sheets' `matrix()`. */
export type Matrix = readonly [a: number, b: number, c: number, d: number, e: number, f: number];

export const identity: Matrix = [1, 0, 0, 1, 0, 0];

/** First `second`, then `first`. */
export const multiplied = (first: Matrix, second: Matrix): Matrix => {
  const [a, b, c, d, e, f] = first;
  const [g, h, i, j, k, l] = second;
  return [a * g + c * h, b * g + d * h, a * i + c * j, b * i + d * j, a * k + c * l + e, b * k + d * l + f];
};

export const translation = ({ x, y }: Point): Matrix => [1, 0, 0, 1, x, y];

export const scaling = (scale: number, { x, y }: Point): Matrix => [
  scale,
  0,
  0,
  scale,
  (1 - scale) * x,
  (1 - scale) * y,
];

export function rotation(angle: number, { x, y }: Point): Matrix {
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return [cos, sin, -sin, cos, (1 - cos) * x + sin * y, (1 - cos) * y - sin * x];
}

export const applied = ([a, b, c, d, e, f]: Matrix, { x, y }: Point): Point => ({
  x: a * x + c * y + e,
  y: b * x + d * y + f,
});

/** How much larger a thing is after being moved, grown and turned. */
export const scaleOf = ([a, b]: Matrix): number => Math.hypot(a, b);
