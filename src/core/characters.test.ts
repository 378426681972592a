import { expect, test } from "vitest";
import { characterCount, cutAtCharacter, firstCharacter, firstCharacters } from "./characters";

test("a text is cut between characters, never inside one", () => {
  const family = "👨‍👩‍👧‍👦";
  expect(firstCharacter(`${family} and more`)).toBe(family);
  expect(firstCharacter("")).toBe("");
  expect(cutAtCharacter(`ab${family}c`, 5)).toBe("ab");
  expect(cutAtCharacter(`ab${family}c`, 2 + family.length)).toBe(`ab${family}`);
  expect(cutAtCharacter("short", 100)).toBe("short");
  expect(characterCount(`a${family}🌱b`)).toBe(4);
  expect(firstCharacters(`a${family}🌱b`, 3)).toBe(`a${family}🌱`);
});
