import { expect, test } from "vitest";
import { closesOnRelease } from "./sheet-drag";

test.each([
  { openness: 0.9, velocity: 701, closes: true },
  { openness: 0.9, velocity: 700, closes: false },
  { openness: 0.5, velocity: 0, closes: false },
  { openness: 0.49, velocity: 0, closes: true },
  { openness: 0.49, velocity: -900, closes: true },
])("a sheet let go at $openness with $velocity px/s", ({ openness, velocity, closes }) => {
  expect(closesOnRelease(openness, velocity)).toBe(closes);
});
