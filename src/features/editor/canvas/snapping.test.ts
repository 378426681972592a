import { expect, test } from "vitest";
import { applied, type Matrix, multiplied, rotation, translation } from "./matrix";
import { snapped } from "./snapping";

const canvas = { width: 300, height: 500 };
const center = { x: 150, y: 250 };

/** Where the item's middle lies from that of the canvas, and how many degrees it is turned. */
function placed(x: number, y: number, degrees: number) {
  const turned = rotation((degrees * Math.PI) / 180, center);
  const { matrix, guides } = snapped(multiplied(translation({ x, y }), turned), canvas);
  const middle = applied(matrix, center);
  const angle = (matrix: Matrix) => (Math.atan2(matrix[1], matrix[0]) * 180) / Math.PI;
  const round = (value: number) => Math.round(value) + 0;
  return [round(middle.x - center.x), round(middle.y - center.y), round(angle(matrix)), guides];
}

test.each([
  [5, 40, 10, [0, 40, 10, { upright: true, level: false }]],
  [-30, -6, -3, [-30, 0, 0, { upright: false, level: true }]],
  [20, 20, 92, [20, 20, 90, { upright: false, level: false }]],
  [3, 3, 45, [0, 0, 45, { upright: true, level: true }]],
])("moved by %i, %i and turned by %i degrees", (x, y, degrees, expected) => {
  expect(placed(x, y, degrees)).toEqual(expected);
});
