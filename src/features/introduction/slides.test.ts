import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Slides } from "./slides";

const last = 5;
let slides: Slides;

beforeEach(() => {
  vi.useFakeTimers();
  slides = new Slides(last + 1);
});
afterEach(() => {
  vi.useRealTimers();
});

const at = (active: number) => ({ active, next: active, direction: 0, revealed: 0 });

/** Lets a page be on show without turning to it. */
const show = (active: number) => slides.state.set(at(active));

test.each([
  ["30 pixels fall back", 2, 30, 2, 40],
  ["31 pixels lead on", 2, 31, 3, 359],
  ["half of the way leads on in half of the time", 2, 150, 3, 200],
  ["to the right leads back", 2, -150, 1, 200],
])("a drag: %s", async (_, active, moved, reached, milliseconds) => {
  show(active);
  slides.drag(moved);
  slides.release();
  await vi.advanceTimersByTimeAsync(milliseconds - 1);
  expect(slides.state.value).not.toEqual(at(reached));
  // It ends with a frame.
  await vi.advanceTimersByTimeAsync(33);
  expect(slides.state.value).toEqual(at(reached));
});

test("while a page is being revealed neither drags nor taps count", async () => {
  show(2);
  slides.turn(1);
  await vi.advanceTimersByTimeAsync(100);
  slides.drag(-200);
  slides.release();
  slides.tap(-1);
  expect(slides.state.value).toMatchObject({ active: 2, next: 3 });
  await vi.advanceTimersByTimeAsync(1000);
  expect(slides.state.value).toEqual(at(3));
});

test("a tap reveals the next page from where the last drag has ended, a button from its beginning", async () => {
  slides.drag(150);
  slides.release();
  await vi.advanceTimersByTimeAsync(1000);
  slides.tap(1);
  expect(slides.state.value).toMatchObject({ next: 2, revealed: 0.5 });
  await vi.advanceTimersByTimeAsync(1000);
  slides.turn(1);
  expect(slides.state.value).toMatchObject({ next: 3, revealed: 0 });
});

test.each([
  ["before the first page", 0, -1],
  ["behind the last page", last, 1],
] as const)("nothing lies %s", (_, active, by) => {
  show(active);
  slides.tap(by);
  expect(slides.state.value).toEqual(at(active));
  slides.drag(by * 150);
  expect(slides.state.value).toEqual(at(active));
});
