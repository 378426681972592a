/*
 * Checks gap filling, digits and number grouping in both languages; the language is shared state,
 * so it is reset after each test.
 */
import { afterEach, expect, test } from "vitest";
import { language, latinDigits, localNumber, texts } from "./translations";

afterEach(() => language.set("en"));

const text = texts({ "{name} has {count} posts": "{count} پست از {name}" });

test("a text is written in the reader's language and digits, whatever stands in its gaps", () => {
  // "$&" would insert the match if the value were used as a replacement pattern. Being a string,
  // it also keeps its Latin 1 in Persian.
  const gaps = { name: "a$&1", count: 12 };
  expect(text("{name} has {count} posts", gaps)).toBe("a$&1 has 12 posts");
  language.set("fa");
  expect(text("{name} has {count} posts", gaps)).toBe("۱۲ پست از a$&1");
  expect(text("Cancel")).toBe("انصراف");
});

test("digits from any keyboard reach the wire as Latin ones", () => {
  expect(latinDigits("۰۹۱٢٣4")).toBe("091234");
});

test("numbers are grouped as the browser would do it", () => {
  for (const [spoken, locale] of [
    ["en", "en-US"],
    ["fa", "fa-IR"],
  ] as const) {
    language.set(spoken);
    // Only whole numbers take the hand-written grouping.
    for (const number of [0, 999, 1000, 1234567, 12345.5])
      expect(localNumber(number)).toBe(number.toLocaleString(locale));
  }
});
