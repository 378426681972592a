/*
 * Checks that the units told change at exactly one full day, that a started unit isn't rounded up,
 * and that a moment gone by is told as zeros.
 */
import { expect, test } from "vitest";
import { timeLeft } from "./time-left";

const [second, minute, hour, day] = [1000, 60_000, 3_600_000, 86_400_000];

test.each([
  [2 * day + 3 * hour + 4 * minute + 59 * second, "2 Days 3 Hours 4 Minutes"],
  [day, "1 Days 0 Hours 0 Minutes"],
  [day - 1, "23 Hours 59 Minutes 59 Seconds"],
  [45 * second, "0 Hours 0 Minutes 45 Seconds"],
  [-hour, "0 Hours 0 Minutes 0 Seconds"],
])("%i milliseconds are told in three units", (milliseconds, told) => {
  expect(timeLeft(milliseconds).flat().join(" ")).toBe(told);
});
