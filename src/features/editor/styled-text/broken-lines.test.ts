/*
 * Checks where lines break and which direction paragraphs get, with plain string length standing
 * in for measured widths.
 */
import { expect, test } from "vitest";
import { brokenLines } from "./broken-lines";

/**
 * Ten units fit in a line. A family emoji is eleven long, yet stays whole, since cuts fall between
 * whole characters.
 */
const lines = (text: string) => brokenLines(text, 10, (text) => text.length).map((line) => line.text);

test.each([
  ["fits in one", ["fits in", "one"]],
  ["0123456789 x", ["0123456789", "x"]],
  ["a\n\nb  c", ["a", "", "b  c"]],
  ["so incredibleness!", ["so", "incredible", "ness!"]],
  ["a well-known song", ["a well-", "known song"]],
  ["tea.com?page=2", ["tea.com?", "page=2"]],
  ["👨‍👩‍👧‍👦👨‍👩‍👧‍👦", ["👨‍👩‍👧‍👦", "👨‍👩‍👧‍👦"]],
  ["", [""]],
])("%j", (text, broken) => expect(lines(text)).toEqual(broken));

test("each paragraph has the direction of its first letter", () => {
  const directions = brokenLines("1. سلام Sara\n«Sara» سلام", 100, (text) => text.length);
  expect(directions.map(({ direction }) => direction)).toEqual(["rtl", "ltr"]);
});
