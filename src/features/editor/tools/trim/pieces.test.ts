import { expect, test } from "vitest";
import type { Span } from "~/media/composition";
import { pieces } from "./pieces";

test.each<[Span, Span[]]>([
  [[5, 6.2], [[5, 6.2]]],
  [[5, 65], [[5, 65]]],
  [[0, 60.9], [[0, 60.9]]],
  [[0, 61.9], [[0, 60]]],
  [
    [0, 62],
    [
      [0, 60],
      [60, 62],
    ],
  ],
  [
    [10, 160],
    [
      [10, 70],
      [70, 130],
      [130, 160],
    ],
  ],
])("seconds %j come in pieces that cover them", (part, all) => {
  expect(pieces(part)).toEqual(all);
});
