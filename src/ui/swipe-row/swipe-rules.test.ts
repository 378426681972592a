/*
 * Pins the numbers at which a dragged row changes its behaviour, just before and just after each
 * limit.
 */
import { expect, test } from "vitest";
import { draggedOffset, opensOnRelease } from "./swipe-rules";

// One action is 80 wide. At -80 a move still counts in full; at -81 only a ninth does, so -9
// becomes -1. The end is -180.
test.each([
  { offset: 0, move: -30, actions: 1, result: -30 },
  { offset: -30, move: 50, actions: 1, result: 0 },
  { offset: -80, move: -9, actions: 1, result: -89 },
  { offset: -81, move: -9, actions: 1, result: -82 },
  { offset: -179, move: -90, actions: 1, result: -180 },
  { offset: -100, move: 9, actions: 1, result: -91 },
  { offset: 0, move: -30, actions: 0, result: 0 },
])("$offset and $move with $actions actions", ({ offset, move, actions, result }) => {
  expect(draggedOffset(offset, move, actions)).toBe(result);
});

// Without velocity a quarter decides: 20 for one action, 40 for two.
test.each([
  { offset: -20, velocity: 0, actions: 1, opens: true },
  { offset: -19.9, velocity: 0, actions: 1, opens: false },
  { offset: -39, velocity: 0, actions: 2, opens: false },
  { offset: -1, velocity: -60, actions: 1, opens: true },
  { offset: -79, velocity: 60, actions: 1, opens: false },
  { offset: 0, velocity: -60, actions: 0, opens: false },
])("let go at $offset with $velocity px/s", ({ offset, velocity, actions, opens }) => {
  expect(opensOnRelease(offset, velocity, actions)).toBe(opens);
});
