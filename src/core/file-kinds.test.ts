import { expect, test } from "vitest";
import { isVideoFileType } from "./file-kinds";

test.each([
  ["clip.mp4", true],
  ["a/b.d/clip.MOV", true],
  ["clip.Mp4", true],
  ["clip.MKV", true],
  ["anim.gif", true],
  ["mp4", true],
  ["photo.jpeg", false],
  ["a.mp4/notes", false],
  ["a.mp4.png", false],
])("%s is a video: %s", (path, expected) => {
  expect(isVideoFileType(path)).toBe(expected);
});
