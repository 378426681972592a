import { expect, test } from "vitest";
import { searchedSize } from "./small-photo";

test.each([
  [4000, 3000, 1080, 810],
  [3000, 4000, 1080, 1440],
  [300, 500, 480, 800],
  [601, 900, 602, 900],
  [1500, 1001, 1080, 720],
])("a photo of %i × %i is sent as %i × %i", (width, height, sentWidth, sentHeight) =>
  expect(searchedSize({ width, height })).toEqual({ width: sentWidth, height: sentHeight }),
);
