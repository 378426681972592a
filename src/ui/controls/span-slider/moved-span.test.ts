import { expect, test } from "vitest";
import type { Span } from "~/media/composition";
import { type Handle, movedSpan } from "./moved-span";

const limits = { range: [10, 70] as const, shortest: 2, longest: 30 };

test.each<[string, Handle, number, Span]>([
  ["moves freely", "from", 3, [23, 40]],
  ["stops at the beginning", "from", -50, [10, 40]],
  ["keeps the shortest span", "from", 50, [38, 40]],
  ["keeps the shortest span", "to", -50, [20, 22]],
  ["takes the other end along", "to", 25, [35, 65]],
  ["stops at the end", "to", 99, [40, 70]],
  ["keeps the length at the beginning", "both", -99, [10, 30]],
  ["keeps the length at the end", "both", 99, [50, 70]],
])("an end %s: %s by %i seconds", (_, handle, by, moved) => {
  expect(movedSpan([20, 40], handle, by, limits)).toEqual(moved);
});

test("an end takes the other one along from the end, too", () => {
  expect(movedSpan([35, 65], "from", -20, limits)).toEqual([15, 45]);
});

test("what is shorter than the shortest span stays whole", () => {
  const short = { range: [0, 0.6] as const, shortest: 1, longest: 60 };
  expect(movedSpan([0, 0.6], "from", 0.3, short)).toEqual([0, 0.6]);
  expect(movedSpan([0, 0.6], "to", -0.3, short)).toEqual([0, 0.6]);
});
