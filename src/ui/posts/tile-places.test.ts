import { expect, test } from "vitest";
import { Content, Post, StaticMetadata } from "~/data/posts/post";
import { largeTileIn, withVideosLarge } from "./tile-places";

/** Posts by their names; those in capitals are videos. */
const posts = (names: string) =>
  [...names].map((postId) => {
    const contentType = postId < "a" ? "VIDEO" : "PICTURE";
    const contents = [Content.create({ contentType })];
    return Post.create({ postId, staticMetadata: StaticMetadata.create({ contents }) });
  });

test.each([
  ["no video to move", "abcdefghijklmnopqr", "abcdefghijklmnopqr"],
  ["the first two videos", "AbcdeFghijklmnOpqr", "bAcdejghiFklmnOpqr"],
  ["one that stands well, and one that doesn't", "abCdefghiJklmnopqr", "aCbdefghiJklmnopqr"],
  ["too few posts", "abC", "aCb"],
  ["each run of eighteen has its own", "abcdefghijklmnopqrstuVw", "abcdefghijklmnopqrsVutw"],
  ["nothing", "", ""],
])("large tiles hold videos: %s", (_, loaded, arranged) => {
  expect(
    withVideosLarge(posts(loaded))
      .map(({ postId }) => postId)
      .join(""),
  ).toBe(arranged);
});

test("two rows in six have a large tile, and only where two posts stand beside it", () => {
  const rows = Array.from({ length: 8 }, (_, row) => largeTileIn("staggered", row * 3, 23));
  expect(rows).toEqual([1, null, null, 0, null, null, 1, null]);
  expect(largeTileIn("staggered", 18, 20)).toBeNull();
  expect([largeTileIn("firstLarge", 0, 7), largeTileIn("firstLarge", 0, 6)]).toEqual([0, null]);
});
