/*
 * Checks that a value put into an API address stays one path segment, even dots alone.
 */
import { expect, test } from "vitest";
import { api } from "./server-address";

test.each([
  ["a/b?c", "a%2Fb%3Fc"],
  ["..", "%252E%252E"],
  [".", "%252E"],
  ["v.1..", "v.1.."],
])("%o stays one part of an address", (value, part) => {
  const { pathname, search } = new URL(api`pages/${value}/posts`);
  expect([pathname, search]).toEqual([`/api/v1/pages/${part}/posts`, ""]);
});
