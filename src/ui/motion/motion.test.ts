import { expect, test } from "vitest";
import { cubicBezier, flingSpring, type Motion, springMotion, timedMotion } from "./motion";

const slow = { mass: 0.5, stiffness: 100, dampingRatio: 1.1 };

test.each<[string, Motion, number]>([
  ["a spring", springMotion(slow, 0, 800, 0, 1), 800],
  ["a spring that is flung away first", springMotion(flingSpring, 0.5, 0, 8, 0.001), 0],
  ["a timed way", timedMotion(60, 0, 200, (progress) => progress), 0],
])("%s comes to rest exactly where it should, and stays", (_, motion, target) => {
  expect(motion(0)).toMatchObject({ done: false });
  expect(motion(3)).toEqual({ value: target, done: true });
  expect(motion(Number.POSITIVE_INFINITY)).toEqual({ value: target, done: true });
});

test("a spring takes over the velocity of the finger", () => {
  const motion = springMotion(slow, 100, 800, 500, 1);
  expect((motion(1e-5).value - 100) / 1e-5).toBeCloseTo(500, -1);
});

test("curves between two points are those of style sheets", () => {
  const ease = cubicBezier(0.25, 0.1, 0.25, 1);
  expect([0, 0.25, 0.5, 1].map((progress) => Math.round(ease(progress) * 100))).toEqual([0, 41, 80, 100]);
});
