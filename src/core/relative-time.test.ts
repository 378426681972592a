/*
 * Checks the unit and wording for ages against a fixed present, so the clock plays no part.
 */
import { beforeEach, expect, test } from "vitest";
import { relativeTime } from "./relative-time";
import { type Language, language } from "./translations";

beforeEach(() => language.set("en"));

const hour = 3_600_000;

// Parts of a unit are cut off: 119 seconds are 1.98 minutes and read as 1. Negative ages lie
// ahead.
test.each<[Language, number, string]>([
  ["en", 20_000, "now"],
  ["en", 119_000, "1 minute ago"],
  ["en", 23.9 * hour, "23 hours ago"],
  ["en", 30 * hour, "yesterday"],
  ["en", 10 * 24 * hour, "last week"],
  ["en", 800 * 24 * hour, "2 years ago"],
  ["fa", 5 * hour, "۵ ساعت پیش"],
  ["fa", -23 * hour, "۲۳ ساعت دیگر"],
])("in %s, %i ms ago reads %s", (spoken, ago, expected) => {
  language.set(spoken);
  expect(relativeTime(1e12 - ago, 1e12)).toBe(expected);
});
