import { expect, test } from "vitest";
import { dragUpdate, firstSlide, follow, type Slides, settling, type UpdateType } from "./slides";

const count = 6;
const at = (active: number): Slides => ({ ...firstSlide, active, next: active });
const plain = (type: UpdateType, slidePercent = 0) => ({ type, direction: "none" as const, slidePercent });

test.each([
  ["30 pixels fall back", 2, 30, { to: 0, milliseconds: 40 }],
  ["31 pixels lead on", 2, 31, { to: 1, milliseconds: 359 }],
  ["half of the way leads on in half of the time", 2, 150, { to: 1, milliseconds: 200 }],
  ["to the right leads back", 2, -150, { to: 1, milliseconds: 200 }],
  ["nothing lies before the first page", 0, -150, { to: 0, milliseconds: 0 }],
  ["nothing lies behind the last page", 5, 150, { to: 0, milliseconds: 0 }],
])("a drag: %s", (_, active, moved, goesOn) => {
  const dragged = follow(at(active), dragUpdate(moved, active, count), count);
  expect(settling(follow(dragged, plain("doneDragging"), count))).toEqual(goesOn);
});

test("while a page is being revealed neither drags nor taps count", () => {
  const tapped = follow(at(2), plain("tapOnRightScreen"), count);
  expect(tapped).toMatchObject({ active: 2, next: 3 });
  const revealing = follow(tapped, plain("animating", 0.4), count);
  for (const update of [dragUpdate(200, 2, count), plain("doneDragging"), plain("tapOnLeftScreen")]) {
    expect(follow(revealing, update, count)).toBe(revealing);
  }
  expect(follow(revealing, plain("doneAnimating", 0), count)).toEqual(at(3));
});

test.each([
  ["left on the first", 0, "tapOnLeftScreen"],
  ["right on the last", 5, "tapOnRightScreen"],
] as const)("a tap %s page changes nothing", (_, active, type) => {
  const slides = at(active);
  expect(follow(slides, plain(type), count)).toBe(slides);
});
