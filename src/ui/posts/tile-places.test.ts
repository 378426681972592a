import { expect, test } from "vitest";
import { Content, Post, StaticMetadata } from "~/data/posts/post";
import { largeTileIn, withLargeTiles } from "./tile-places";

/** Posts by their names; those in capitals are videos. */
const posts = (names: string) =>
  [...names].map((postId) => {
    const contentType = postId < "a" ? "VIDEO" : "PICTURE";
    const contents = [Content.create({ contentType })];
    return Post.create({ postId, staticMetadata: StaticMetadata.create({ contents }) });
  });

/** The same names; a large tile stands in brackets. */
const shown = (posts: readonly Post[]) =>
  posts.map(({ postId, width }) => (width > 1 ? `(${postId})` : postId)).join("");

test.each([
  ["no video to move", 0, "abcdefghijklmnopqr", "a(b)cdefghi(j)klmnopqr"],
  ["the first two videos", 0, "AbcdeFghijklmnOpqr", "b(A)cdejghi(F)klmnOpqr"],
  ["one that stands well, and one that doesn't", 0, "abCdefghiJklmnopqr", "a(C)bdefghi(J)klmnopqr"],
  ["a page that goes on from ten posts", 10, "abcdefghijklmnopqR", "abcdefghi(j)klmnopq(R)"],
  ["too few posts", 0, "abC", "a(C)b"],
  ["one post", 0, "A", "A"],
  ["nothing", 0, "", ""],
])("large tiles hold videos: %s", (_, start, loaded, arranged) => {
  expect(shown(withLargeTiles(posts(loaded), start))).toBe(arranged);
});

test("a large tile needs two posts beside it, and goes along when one before it is deleted", () => {
  const list = withLargeTiles(posts("abcdefghijkl"), 0);
  const largeIn = (list: readonly Post[]) => [0, 3, 6, 9].map((row) => largeTileIn("staggered", list, row));
  expect(largeIn(list)).toEqual([1, null, null, 0]);
  expect(largeIn(list.slice(1))).toEqual([0, null, 2, null]);
  expect(largeIn(list.slice(0, 11))).toEqual([1, null, null, null]);
  expect([list, list.slice(6)].map((few) => largeTileIn("firstLarge", few, 0))).toEqual([0, null]);
});
