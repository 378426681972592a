import { expect, test } from "vitest";
import { completed, limited, wordAt } from "./caption";

test("a caption stays within its limits, and no character is cut in two", () => {
  const long = `${"a".repeat(2198)}👍`;
  expect(limited("", "a".repeat(2199))).toMatchObject({ caption: "a".repeat(2199), limit: null });
  expect(limited("", long)).toMatchObject({ caption: "a".repeat(2198), limit: "length" });
  const tags = Array.from({ length: 30 }, (_, index) => `#tag${index}`).join(" ");
  expect(limited("", tags).limit).toBeNull();
  expect(limited(tags, `${tags} #one`)).toMatchObject({ caption: `${tags} `, limit: "tag" });
  // What is pasted loses its end, and what stood behind the caret nothing.
  const pasted = `Hi ${"@a ".repeat(31)}`;
  const cut = { caption: `Hi ${"@a ".repeat(29)} and @b`, caret: 3 + 29 * 3, limit: "mention" };
  expect(limited(" and @b", `${pasted} and @b`)).toEqual(cut);
});

test.each([
  ["#sum", "#sum"],
  ["#", ""],
  ["#(", ""],
  ["abc#tag@us", "@us"],
  ["سلام #تهر", "#تهر"],
  ["#done ", ""],
])("what is being typed in %j is %j", (caption, word) => {
  expect(wordAt(caption, caption.length)).toBe(word);
});

test.each([
  ["Hi @ali|", "alireza", "Hi @alireza |"],
  ["In #sum| we swim", "#summer", "In #summer | we swim"],
])("%j becomes complete with %j", (before, suggestion, after) => {
  const { caption, caret } = completed(before.replace("|", ""), before.indexOf("|"), suggestion);
  expect(`${caption.slice(0, caret)}|${caption.slice(caret)}`).toBe(after);
});
