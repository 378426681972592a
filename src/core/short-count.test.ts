/*
 * Checks the rounding of counts and the switch between units.
 */
import { afterEach, expect, test } from "vitest";
import { shortCount } from "./short-count";
import { language } from "./translations";

afterEach(() => language.set("en"));

// Tenths are rounded before the unit is added: 1250 gives 12.5 tenths, rounded to 13, so "1.3K".
test.each([
  [-3, "-3"],
  [999, "999"],
  [1000, "1.0K"],
  [1250, "1.3K"],
  [1450, "1.5K"],
  [998_999, "999.0K"],
  [999_000, "1.0M"],
  [2_500_000, "2.5M"],
])("%i reads %s", (count, text) => expect(shortCount(count)).toBe(text));

test("Persian readers have words for thousands and millions", () => {
  language.set("fa");
  expect([12, 1500, 2_500_000].map(shortCount)).toEqual(["۱۲", "۱٫۵ هزار", "۲٫۵ میلیون"]);
});
