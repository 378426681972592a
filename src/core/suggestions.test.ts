/*
 * Drives Suggestions with fake timers and a lookup that takes a second, recording each text asked
 * for.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Suggestions } from "./suggestions";

beforeEach(() => {
  vi.useFakeTimers();
});

function slowLookup() {
  const asked: string[] = [];
  const suggestions = new Suggestions(async (text) => {
    asked.push(text);
    await new Promise((resolve) => setTimeout(resolve, 1000));
    if (text === "bad") throw new Error("No answer");
    return [`${text}!`];
  });
  return { asked, suggestions };
}

test("what is typed during the opening lookup is looked up after it, and only its last state", async () => {
  const { asked, suggestions } = slowLookup();
  suggestions.start("");
  for (const text of ["a", "ab", "abc"]) suggestions.change(text);
  // The typing pause ends at 300 ms, but the opening lookup runs until 1000, so "abc" only waits
  // its turn.
  await vi.advanceTimersByTimeAsync(500);
  expect(asked).toEqual([""]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(asked).toEqual(["", "abc"]);
  expect(suggestions.found.value).toEqual(["abc!"]);
});

test("a failed lookup suggests nothing, and the next one works", async () => {
  const { suggestions } = slowLookup();
  suggestions.start("bad");
  await vi.advanceTimersByTimeAsync(1000);
  expect(suggestions.found.value).toEqual([]);
  suggestions.change("good");
  // 300 ms of rest and 1000 of lookup.
  await vi.advanceTimersByTimeAsync(1300);
  expect(suggestions.found.value).toEqual(["good!"]);
});
