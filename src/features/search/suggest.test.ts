import { beforeAll, beforeEach, expect, test } from "vitest";
import { type SearchKind, searchHistory } from "~/data/search/search-history";
import { startSession } from "~/data/session/session";
import { connectToSampleNetwork } from "../../../tests/network";
import { suggest, termOf } from "./suggest";

let asked = 0;

beforeAll(async () => {
  connectToSampleNetwork(() => {
    asked++;
    return Response.json(["found"]);
  });
  await startSession();
});
beforeEach(() => {
  asked = 0;
});

test.each<[kind: SearchKind, typed: string, found: string[]]>([
  ["posts", "tea", ["found"]],
  ["posts", "2026", []],
  ["posts", "۱۲٫", ["found"]],
  ["posts", "۱۲!", []],
  ["posts", "2 3", ["found"]],
  ["users", "123", ["found"]],
  ["music", " ", []],
])("a search for %s offers for %j: %j", async (kind, typed, found) => {
  expect(await suggest(kind, typed)).toEqual(found);
  expect(asked).toBe(found.length);
});

test("before anything is typed the last searches are offered, and lead to the same again", async () => {
  searchHistory.add("hashtags", "night");
  const [last] = await suggest("hashtags", "");
  expect(termOf("hashtags", last!)).toBe("night");
  expect(termOf("users", "omid@elsewhere")).toBe("omid");
  expect(asked).toBe(0);
});
