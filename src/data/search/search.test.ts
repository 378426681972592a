import { readFileSync } from "node:fs";
import { beforeAll, expect, test } from "vitest";
import { refused } from "~/core/outcome";
import { allOf } from "../../../tests/lists";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { startSession } from "../session/session";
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

test("a photo finds posts with pictures like it, and a recording its song with the posts that use it", async () => {
  const media = (path: string) => new File([readFileSync(`server/sample/media/${path}`)], "file");
  const alike = await allOf(search.photo(media("pictures/p12-high.webp")));
  expect(alike.length).toBeGreaterThan(18);
  expect(JSON.stringify(alike[0]!.staticMetadata!.contents)).toContain("p12-");
  const song = await search.recording(media("sounds/s06.m4a"));
  expect(song).toMatchObject({ value: { sound: { musicName: "Sunny Breakfast" } } });
  expect(song.ok && song.value.items.length).toBeGreaterThan(0);
  expect(await search.recording(new File(["noise"], "file"))).toMatchObject({ value: { items: [] } });
});

test("searches are remembered: five of them, newest first, each once", () => {
  for (const term of ["a", "b", "c", "d", "e", "f", "", "c"]) searchHistory.add("hashtags", term);
  searchHistory.add("hashtags", "#c");
  expect(searchHistory.get("hashtags")).toEqual(["#f", "#e", "#d", "#c", "#b"]);
  searchHistory.remove("hashtags", "#e");
  expect(searchHistory.get("hashtags")).toEqual(["#f", "#d", "#c", "#b"]);
  expect(searchHistory.get("posts")).toEqual([]);
});
