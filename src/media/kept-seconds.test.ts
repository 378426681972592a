/*
 * Checks how a trim moves what is tied to the seconds of a file: filters, the added song and the
 * cover. Most cases keep seconds 5 to 12, so 7 seconds are left.
 */
import { expect, test } from "vitest";
import { draftVideo } from "../../tests/draft-video";
import type { Span } from "./composition";
import { coverSecond, shownInKept } from "./kept-seconds";
import { toComposition } from "./to-composition";

test.each<[string, Span | null, Span | null]>([
  ["before it", [1, 5], null],
  ["into it", [3, 8], [0, 3]],
  ["within it", [6, 8], [1, 3]],
  ["out of it", [8, 20], [3, 7]],
  ["after it", [12, 15], null],
  ["always", null, [0, 7]],
])("after a trim to seconds 5 to 12, a filter shown %s is shifted and clipped", (_, shownIn, left) => {
  expect(shownInKept(draftVideo({ part: [5, 12] }), shownIn)).toEqual(left);
});

test("a trim cuts the song to which a video was recorded with it, and lets another one begin", () => {
  const heardFrom = (isRecordedTo: boolean) => {
    const sound = { title: "", file: new File([], "song.mp3"), part: [30, 50] as const, isRecordedTo };
    const { seconds, sounds } = toComposition(draftVideo({ part: [5, 12], sound }));
    expect(seconds).toBe(7);
    return sounds[0]!.from;
  };
  // A song that was recorded along loses the 5 seconds cut from the start: 30 + 5 = 35. Another
  // begins at its own 30.
  expect([true, false].map(heardFrom)).toEqual([35, 30]);
});

test("a cover never comes from what isn't seen", () => {
  const covers = [0, 9, 18].map((cover) => coverSecond(draftVideo({ part: [5, 12], cover })));
  // The last 0.3 seconds can't be the cover, so 18 becomes 12 - 0.3 = 11.7, and 0 becomes 5.
  expect(covers).toEqual([5, 9, 11.7]);
  expect(coverSecond(draftVideo({ cover: 18 }))).toBe(18);
  // The video ends with the song.
  const sound = { title: "", file: new File([], "song.mp3"), part: [4, 7] as const };
  // Three seconds of song end the video at 5 + 3 = 8, less 0.3.
  expect(coverSecond(draftVideo({ part: [5, 12], cover: 9, sound }))).toBe(7.7);
});
