/*
 * Checks which way mixed texts read, by the share of right-to-left words.
 */
import { expect, test } from "vitest";
import { wordsDirection } from "./text-direction";

// One such word in four is 0.25, not above 0.4.
test.each([
  ["@omid سلام", "rtl"],
  ["iPhone خیلی گران است", "rtl"],
  ["Look at this: زیبا", "ltr"],
  ["https://example.com/a سلام", "rtl"],
  ["שלום", "rtl"],
  ["12 😀", "ltr"],
  ["", "ltr"],
])("%j reads %s", (text, direction) => {
  expect(wordsDirection(text)).toBe(direction);
});
