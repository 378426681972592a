import { beforeAll, expect, test } from "vitest";
import { refused, succeeded } from "~/core/outcome";
import { allOf } from "../../../tests/lists";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { startSession } from "../account/session";
import { search } from "./search";
import { searchHistory } from "./search-history";

let status = 0;

beforeAll(async () => {
  connectToSampleNetwork(() => (status ? new Response("{}", { status }) : undefined));
  await startSession();
  await signIn(1);
});

const finds = {
  posts: async (typed: string) =>
    (await allOf(search.posts(typed))).map(({ staticMetadata }) => staticMetadata!.title!),
  users: async (typed: string) =>
    (await allOf(search.users(typed))).map(({ pageId, title }) => `${pageId} ${title}`),
  hashtags: async (typed: string) => (await allOf(search.hashtags(typed))).map(({ tagName }) => tagName!),
  music: async (typed: string) =>
    (await allOf(search.music(typed))).map(({ staticMetadata }) =>
      staticMetadata!.musics!.content.map(({ musicName, artistName }) => `${musicName} ${artistName}`).join(),
    ),
};

test.each([
  ["posts", "the", 19],
  ["users", "om", 1],
  ["hashtags", "ni", 1],
  ["music", "island", 1],
] as const)("a search for %s finds all that hold the text, as it suggests", async (kind, typed, least) => {
  const texts = await finds[kind](typed);
  expect(texts.length).toBeGreaterThanOrEqual(least);
  for (const text of texts) expect(text.toLowerCase()).toContain(typed);
  const suggestions = await search.suggest(kind, typed);
  expect(suggestions.ok && suggestions.value.length).toBeGreaterThan(0);
  expect(suggestions.ok && suggestions.value[0]!.toLowerCase()).toContain(typed);
});

test("a search that finds nothing is no failure, a refused one is", async () => {
  for (const kind of ["posts", "users", "hashtags", "music"] as const) {
    expect(await finds[kind]("a/b?c#")).toEqual([]);
    status = 400;
    const source = search[kind]("the");
    expect(await source.load(source.url!)).toEqual(refused(400));
    status = 0;
  }
});

test("a photo finds posts, and a recording a sound with its posts", async () => {
  expect((await allOf(search.photo(new File(["photo"], "a.jpg")))).length).toBeGreaterThan(0);
  const sound = await search.recording(new File(["recording"], "a.m4a"));
  expect(sound).toEqual(
    succeeded(expect.objectContaining({ sound: expect.objectContaining({ musicId: expect.any(String) }) })),
  );
  expect(sound.ok && sound.value.items.length).toBeGreaterThan(0);
});

test("searches are remembered: five of them, newest first, each once", () => {
  for (const term of ["a", "b", "c", "d", "e", "f", "", "c"]) searchHistory.add("hashtags", term);
  searchHistory.add("hashtags", "#c");
  expect(searchHistory.get("hashtags")).toEqual(["#f", "#e", "#d", "#c", "#b"]);
  searchHistory.remove("hashtags", "#e");
  expect(searchHistory.get("hashtags")).toEqual(["#f", "#d", "#c", "#b"]);
  expect(searchHistory.get("posts")).toEqual([]);
});
