/*
 * Runs the commands from `arguments.ts` in native `ffmpeg` and measures what comes out. The tests
 * share one temporary folder, laid out as the commands expect: inputs under `in`, outputs beside
 * it. A later command overwrites files of the same names, so outputs are examined right after
 * their run. The expected times follow from the made video, whose flash and beep come at its
 * second 1.
 */
import { execFileSync } from "node:child_process";
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test, vi } from "vitest";
import { examine, makeMovingFilter, makeVideo } from "../../../tests/made-media";
import type { Composition } from "../composition";
import { soundCommand, stillsCommand, videoCommand, wavesCommand } from "./arguments";
import type { Task } from "./run-command";

// On a busy machine each of many commands may wait.
vi.setConfig({ testTimeout: 120_000 });

const folder = mkdtempSync(join(tmpdir(), "ffmpeg-"));
afterAll(() => rmSync(folder, { recursive: true }));

/**
 * A failing command throws here and so fails its test. `-y` matters because two tests write
 * `made.mp4` into the same folder.
 */
const ffmpeg = (...args: string[]) =>
  execFileSync("ffmpeg", ["-v", "error", "-nostdin", "-y", ...args], { cwd: folder });

const load = (path: string) => new Blob([readFileSync(path)]);

/** Runs a command as the browser does, in native FFmpeg. */
async function run({ args, inputs, outputs }: Task) {
  mkdirSync(join(folder, "in"), { recursive: true });
  for (const [name, file] of Object.entries(inputs)) {
    writeFileSync(join(folder, "in", name), new Uint8Array(await file.arrayBuffer()));
  }
  ffmpeg(...args);
  return outputs.map((name) => examine(readFileSync(join(folder, name)), folder));
}

const video = load(makeVideo(folder, "video.mp4"));
const silent = load(makeVideo(folder, "silent.mp4", { isSilent: true, turn: 90 }));

const gif = load(makeMovingFilter(folder));

test("FFmpeg puts layers and sounds where the browser's own coders do", async () => {
  // Second 0.5 of the video is put at second 1, so its flash and beep come at 1 + (1 - 0.5) = 1.5.
  const composition: Composition = {
    width: 400,
    height: 400,
    seconds: 3,
    layers: [
      { file: video, kind: "video", from: 0.5, shownIn: [1, 2.5], fit: "fill" },
      {
        file: silent,
        kind: "video",
        box: { x: 0.5, y: 0, width: 0.5, height: 0.25 },
        crop: { x: 0, y: 0, width: 0.2, height: 0.2 },
        isMirrored: true,
      },
      {
        file: gif,
        kind: "gif",
        box: { x: 0, y: 0.75, width: 0.25, height: 0.25 },
        from: 2.5,
        shownIn: [1, 3],
      },
    ],
    sounds: [{ file: video, from: 0.5, heardIn: [1, 3] }],
  };
  const [made] = await run(videoCommand(composition, "made.mp4"));
  expect(made!.video).toMatchObject({ codec_name: "h264", width: 400, height: 400 });
  expect(Math.abs(made!.seconds - 3)).toBeLessThan(0.05);
  expect(Math.abs(made!.flashAt! - 1.5)).toBeLessThan(0.05);
  expect(Math.abs(made!.beepAt! - 1.5)).toBeLessThan(0.04);
  // `hflip` runs before the crop, so a crop from x = 0 takes what was the right edge of the
  // picture.
  expect(made!.corners).toEqual(["black", "lime", "black", "black"]);
  // The point lies in the box of the GIF, whose own second is t - 1 + 2.5: here 2.75, 3.25, 3.75
  // and 4.25. From 2.5 on, the video beneath it is gone.
  const below = [1.25, 1.75, 2.25, 2.75].map((second) => made!.colorAt(second, 0.1, 0.9));
  expect(below).toEqual(["blue", "white", "white", "black"]);
});

test("a video whose sound begins first shows its first picture from the start", async () => {
  const codec = ["-c:v", "libvpx", "-deadline", "realtime", "-c:a", "libopus"];
  const file = load(makeVideo(folder, "late.webm", { width: 90, height: 160, codec }));
  const layers = [{ file, kind: "video" as const }];
  const [made] = await run(
    videoCommand({ width: 90, height: 160, seconds: 1, layers, sounds: [] }, "made.mp4"),
  );
  // Without `start_time=0` in the `fps` filter, the black ground would show until the first
  // picture.
  expect(made!.colorAt(0, 0.5, 0.5)).toBe("gray");
});

test("FFmpeg takes stills, and parts of sounds", async () => {
  const stills = await run(stillsCommand(video, [0, 1.05], 100));
  expect(stills.map(({ video }) => video!.width)).toEqual([100, 100]);
  expect(stills.map(({ colorAt }) => colorAt(0, 0.5, 0.5))).toEqual(["gray", "white"]);
  const [sound] = await run(soundCommand(video, [0.5, 1.5], "sound.m4a"));
  expect(Math.abs(sound!.beepAt! - 0.5)).toBeLessThan(0.04);
  // The first wave holds seconds 0.5 to 1.3 of the file; its wait until second 1 isn't in it. The
  // second gets no `-t`, as its end is infinite.
  const sounds = [{ file: video, from: 0.5, heardIn: [1, 1.8] as const }, { file: video }];
  const [late, whole] = await run(wavesCommand(sounds, Number.POSITIVE_INFINITY));
  expect(Math.abs(late!.seconds - 0.8)).toBeLessThan(0.01);
  expect(Math.abs(late!.beepAt! - 0.5)).toBeLessThan(0.01);
  expect(Math.abs(whole!.beepAt! - 1)).toBeLessThan(0.01);
});
