/*
 * Runs isRight on single values, each row naming the field, the value and whether it passes.
 */
import { expect, test } from "vitest";
import type { Details } from "~/data/people/own-page";
import { isRight } from "./details";

// 0912345678 fails for its leading zero, 91234567890 for its eleventh digit; title has no rule.
test.each<[keyof Details, string, boolean]>([
  ["mobileNumber", "", true],
  ["mobileNumber", "9123456789", true],
  ["mobileNumber", "0912345678", false],
  ["mobileNumber", "91234567890", false],
  ["email", "", true],
  ["email", "sara.k+news@my-mail.example.org", true],
  ["email", "sara@mail", false],
  ["email", "sara mail@example.org", false],
  ["title", "Sara 🌱", true],
])("%s %j: %s", (name, value, isTaken) => {
  expect(isRight(name, value)).toBe(isTaken);
});
