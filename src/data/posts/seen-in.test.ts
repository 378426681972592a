/*
 * Checks what requests say of a list: the feed goes out as WALL, and the choice of all topics
 * leaves `eo` out altogether.
 */
import { expect, test } from "vitest";
import { allTopicsName, type SeenIn, seenInForServer } from "./seen-in";

test.each<[SeenIn, object]>([
  [{ list: "FEED" }, { e: "WALL" }],
  [
    { list: "TOPIC_DAY", about: "music" },
    { e: "TOPIC_DAY", eo: "music" },
  ],
  [{ list: "TOPIC_DAY", about: allTopicsName }, { e: "TOPIC_DAY" }],
  [
    { list: "SEARCH_MUSIC", about: "baran" },
    { e: "MUSIC_DAY", eo: "baran" },
  ],
])("%o is told as %o", (seenIn, told) => {
  expect(seenInForServer(seenIn)).toEqual(told);
});
