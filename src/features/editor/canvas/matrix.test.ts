import { expect, test } from "vitest";
import type { Point } from "~/ui/motion/point";
import { applied, identity, type Matrix, multiplied, rotation, scaling, translation } from "./matrix";

const moved = (matrix: Matrix, point: Point) => {
  const { x, y } = applied(matrix, point);
  return [x, y].map((value) => Math.round(value * 1000) / 1000);
};

test("steps add up: each turns and grows what is there about the fingers", () => {
  const fingers = { x: 100, y: 50 };
  let matrix = multiplied(translation({ x: 30, y: -10 }), identity);
  expect(moved(matrix, { x: 70, y: 60 })).toEqual([100, 50]);
  matrix = multiplied(scaling(2, fingers), matrix);
  matrix = multiplied(rotation(Math.PI / 2, fingers), matrix);
  // What lay under the fingers stays there; a point 10 to the right of it is now 20 below.
  expect(moved(matrix, { x: 70, y: 60 })).toEqual([100, 50]);
  expect(moved(matrix, { x: 80, y: 60 })).toEqual([100, 70]);
});
