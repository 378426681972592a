import { expect, test } from "vitest";
import { valueAxis } from "./value-axis";

test.each([
  [0, 1, 6],
  [5, 1, 6],
  [7, 1, 7],
  [37, 6, 42],
  [60, 10, 60],
  [89, 10, 90],
  [101, 20, 120],
  [950, 200, 1000],
  [1234, 200, 1400],
])("an axis for values up to %i has steps of %i and ends at %i", (largest, step, top) => {
  expect(valueAxis(largest)).toEqual({ step, top });
});
