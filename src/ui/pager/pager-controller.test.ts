import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { PageNumbers } from "./page-snapping";
import { PagerController } from "./pager-controller";

let pages: PageNumbers;

/** A view of three pages, 800 pixels each. */
function show(initialPage = 0) {
  const controller = new PagerController(initialPage);
  controller.attach({ direction: "vertical", pages: () => pages, extent: () => 800 });
  return controller;
}

const rest = () => vi.advanceTimersByTimeAsync(3000);

beforeEach(() => {
  pages = { firstPage: 0, lastPage: 2 };
  vi.useFakeTimers({ toFake: ["performance", "setTimeout", "clearTimeout"] });
});
afterEach(() => {
  vi.useRealTimers();
});

test("a touch during the way holds the pages; letting go sends them on", async () => {
  const controller = show();
  controller.hold();
  controller.drag(100);
  controller.endDrag(0);
  await vi.advanceTimersByTimeAsync(100);
  const drawn = controller.page!;
  // The browser moves them on, also where the app's next frame is late.
  await vi.advanceTimersByTimeAsync(10);
  controller.hold();
  const held = controller.page!;
  expect(held).toBeGreaterThan(drawn);
  await rest();
  expect(controller.page).toBe(held);
  expect(held).toBeGreaterThan(0.125);
  expect(held).toBeLessThan(1);
  expect(controller.scrolling.value).toBe(true);
  controller.release();
  await rest();
  expect(controller.page).toBe(1);
  expect(controller.scrolling.value).toBe(false);
});

test("the last page gives way less and less, and comes back", async () => {
  const controller = show(2);
  controller.hold();
  for (let step = 0; step < 100; step++) controller.drag(40);
  expect(controller.page).toBeLessThan(3);
  controller.endDrag(2000);
  await rest();
  expect(controller.page).toBe(2);
});

test("turns of the wheel add up only while they follow each other", async () => {
  const controller = show();
  for (let turn = 0; turn < 9; turn++) controller.wheel(100, turn * 50);
  await rest();
  expect(controller.page).toBe(2);
  controller.wheel(-100, 5000);
  controller.wheel(-100, 5300);
  await rest();
  expect(controller.page).toBe(1);
});

test("the way back leads to pages that were put before the first one, and no further", async () => {
  const controller = show();
  pages.firstPage = -1;
  controller.hold();
  controller.drag(-500);
  expect(controller.page).toBe(-0.625);
  controller.endDrag(-900);
  await rest();
  expect(controller.page).toBe(-1);
  void controller.animateToPage(-2, 200);
  await rest();
  expect(controller.page).toBe(-1);
});

test("without a page view it has no page and refuses to move", () => {
  const controller = new PagerController(1);
  expect(controller.page).toBeNull();
  expect(() => controller.jumpToPage(0)).toThrow("no page view");
});
