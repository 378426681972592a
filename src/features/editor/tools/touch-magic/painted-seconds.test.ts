import { expect, test } from "vitest";
import type { Span } from "~/media/composition";
import { painted } from "./painted-seconds";

const filter = { name: "dusk", file: new Blob(), seconds: 1 };

test.each<[string, Span, Span[]]>([
  ["over its middle", [2, 4.5], [[2, 4.5]]],
  ["up to its last picture", [2, 5.97], [[2, 6]]],
  ["for a moment", [2, 2.05], []],
])("a finger that rests on a filter %s", (_, seconds, shownIn) => {
  expect(painted([], filter, seconds, 6).map((one) => one.shownIn)).toEqual(shownIn);
});
