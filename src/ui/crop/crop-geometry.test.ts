import { expect, test } from "vitest";
import {
  allowsFrame,
  type Crop,
  draggedFrame,
  fittedRect,
  type Handle,
  movedImage,
  type Rect,
  recentred,
  zoomedImage,
} from "./crop-geometry";

const rect = (left: number, top: number, right: number, bottom: number): Rect => ({
  left,
  top,
  right,
  bottom,
});
const sides = ({ left, top, right, bottom }: Rect) =>
  [left, top, right, bottom].map((value) => Math.round(value * 10) / 10);
const layout = rect(20, 20, 420, 620);
/** A picture 400 wide that is seen whole, with a frame inside it. */
const crop: Crop = { frame: rect(120, 220, 320, 420), image: rect(20, 120, 420, 520) };

test.each<[Handle, number, number, number[]]>([
  ["topLeft", -30, 10, [90, 230, 320, 420]],
  // It stops at 60 by 60, and at the edge of the picture.
  ["topLeft", 500, 500, [260, 360, 320, 420]],
  ["bottomRight", 500, 500, [120, 220, 420, 520]],
  ["top", 0, -300, [120, 120, 320, 420]],
  ["right", -190, 0, [120, 220, 180, 420]],
])("dragging %s by %d, %d", (handle, x, y, frame) => {
  expect(sides(draggedFrame(crop, handle, { x, y }))).toEqual(frame);
});

test.each<[Handle, number, number, number[]]>([
  ["bottomRight", 50, 10, [120, 220, 370, 345]],
  ["topLeft", 0, 50, [20, 270, 320, 420]],
  ["left", -40, 0, [80, 260, 320, 380]],
])("with a ratio of 2 the side opposite %s stays", (handle, x, y, frame) => {
  expect(sides(draggedFrame(crop, handle, { x, y }, 2))).toEqual(frame);
});

test("the picture can't be drawn out from under the frame", () => {
  expect(sides(movedImage(crop, { x: 30, y: 0 }).image)).toEqual([50, 120, 450, 520]);
  expect(sides(movedImage(crop, { x: 300, y: -300 }).image)).toEqual([120, 20, 520, 420]);
});

test("the picture covers the frame however far it is zoomed out, and grows to five times its size", () => {
  const out = zoomedImage(crop, { x: 120, y: 220 }, 0.1, 400);
  expect(sides(out.image)).toEqual([120, 220, 320, 420]);
  const far = zoomedImage(crop, { x: 0, y: 0 }, 9, 400);
  expect(sides(far.image)).toEqual([20, 120, 2020, 2120]);
  expect(zoomedImage(far, { x: 0, y: 0 }, 1.1, 400).image).toEqual(far.image);
});

test("a frame that goes to the middle takes its part of the picture along", () => {
  const centred = recentred(crop, fittedRect(layout, 200, 200));
  expect(sides(centred.frame)).toEqual([20, 120, 420, 520]);
  expect(sides(centred.image)).toEqual([-180, -80, 620, 720]);
});

test("near the largest zoom the frame grows but doesn't shrink", () => {
  const near: Crop = { frame: rect(20, 120, 420, 520), image: rect(-780, -680, 1220, 1320) };
  const smaller = rect(20, 120, 400, 500);
  expect(allowsFrame(near, smaller, layout, 390)).toBe(false);
  expect(allowsFrame(near, smaller, layout, 410)).toBe(true);
  expect(allowsFrame(near, rect(20, 110, 420, 520), layout, 390)).toBe(true);
});
