import { expect, test } from "vitest";
import { fittedSize, keptInside, zoomedAbout } from "./zoom-geometry";

const box = { width: 400, height: 800 };
/** Fills the width of the box and a quarter of its height. */
const wide = fittedSize({ width: 2000, height: 1000 }, box);

test.each([
  { scale: 1, offset: [50, 50], stays: [0, 0] },
  { scale: 0.8, offset: [50, 50], stays: [0, 0] },
  // Twice as large it can move aside, but it is still lower than the box.
  { scale: 2, offset: [150, 150], stays: [150, 0] },
  { scale: 2, offset: [-250, 0], stays: [-200, 0] },
  { scale: 5, offset: [900, 900], stays: [800, 100] },
])("zoomed by $scale and moved by $offset", ({ scale, offset: [x = 0, y = 0], stays }) => {
  const { offset } = keptInside({ scale, offset: { x, y } }, wide, box);
  expect([offset.x + 0, offset.y + 0]).toEqual(stays);
});

test("what lies under the fingers stays there while the picture grows", () => {
  const start = { scale: 1.5, offset: { x: 20, y: -10 } };
  const finger = { x: 120, y: 90 };
  const { offset } = zoomedAbout(start, finger, 3);
  expect(offset).toEqual({ x: 120 - 100 * 2, y: 90 - 100 * 2 });
});
