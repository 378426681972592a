import { execFileSync } from "node:child_process";
import { mkdirSync, mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { examine, makeColor } from "../../../../tests/made-media";
import { frameTask } from "./frame-command";

const none = new Blob();
const files = "-i InputImage -i MainFrame";

test.each([
  [
    "as the sample network writes it",
    "-filter_complex [0]scale=40:40,crop=20:40[photo];[1]scale=20:40[frame];[photo][frame]hstack",
  ],
  [
    "with quotes and a picked output",
    `-y -lavfi "[0:v]scale=20:40[a]; [1:v]scale=20:40[b]; [a][b]hstack=inputs=2[out]" -map '[out]' -q:v 2`,
  ],
])("a photo is laid into its frame: %s", (_, options) => {
  const { args } = frameTask(`${files} ${options} OutputImage`, none, none)!;
  const folder = mkdtempSync(join(tmpdir(), "frame-"));
  mkdirSync(join(folder, "in"));
  for (const [name, color] of [
    ["photo", "red"],
    ["frame", "blue"],
  ] as const) {
    const made = makeColor(folder, `${name}.png`, color);
    execFileSync("mv", [made, join(folder, "in", name)]);
  }
  execFileSync("ffmpeg", ["-v", "error", ...args], { cwd: folder });
  const framed = examine(readFileSync(join(folder, args.at(-1)!)), folder);
  expect(framed.corners).toEqual(["red", "blue", "red", "blue"]);
  rmSync(folder, { recursive: true });
});

test.each([
  `${files} -i https://example.org/?photo -filter_complex overlay OutputImage`,
  `${files} -filter_complex overlay https://example.org/photo.jpg`,
  `${files} -filter_complex overlay /tmp/photo.jpg OutputImage`,
  `${files} -f image2 OutputImage`,
  `${files} -filter_complex "movie=https\\://example.org[a];[0][a]overlay" OutputImage`,
  `${files} -filter_complex "[0]scale=9:9,amovie=a.mp4,overlay" OutputImage`,
  `${files} -filter_complex "[0]drawtext=textfile=/etc/passwd" OutputImage`,
  `${files} -filter_complex "[0]mo\\vie=a.mp4" OutputImage`,
  `${files} -filter_complex "[0]scale='9:9,movie=a.mp4'" OutputImage`,
  `${files} constructor prototype OutputImage`,
  `${files} -filter_complex OutputImage`,
  "",
])("a command that wants more than to draw isn't run: %s", (command) => {
  expect(frameTask(command, none, none)).toBeNull();
});
