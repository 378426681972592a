import { expect, test } from "vitest";
import { isOverDeleteZone } from "./delete-zone";

test.each([
  { x: 200, y: 600, over: true },
  { x: 220, y: 600, over: false },
  { x: 150, y: 600, over: false },
  { x: 151, y: 619, over: true },
  { x: 200, y: 560, over: false },
  { x: 200, y: 620, over: false },
])("$x, $y on a screen of 400 x 800", ({ x, y, over }) => {
  expect(isOverDeleteZone({ x, y }, 400, 800)).toBe(over);
});
