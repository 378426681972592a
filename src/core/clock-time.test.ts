import { expect, test } from "vitest";
import { clockTime } from "./clock-time";
import { language } from "./translations";

test.each([
  [0, "0:00", "0:00.0"],
  [9.96, "0:09", "0:09.9"],
  [59.999, "0:59", "0:59.9"],
  [65.4, "1:05", "1:05.4"],
  [0.3, "0:00", "0:00.3"],
  [8.2, "0:08", "0:08.2"],
  [600, "10:00", "10:00.0"],
])("%f seconds read %s and %s", (seconds, short, exact) => {
  expect([clockTime(seconds), clockTime(seconds, "tenths")]).toEqual([short, exact]);
});

test("times are in the reader's digits", () => {
  language.value = "fa";
  expect(clockTime(65.4, "tenths")).toBe("۱:۰۵٫۴");
  language.value = "en";
});
