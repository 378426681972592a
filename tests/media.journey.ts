import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page, test } from "@playwright/test";
import type { Edits } from "~/media/draft-item";
import {
  bytesAt,
  examine,
  loudnessOf,
  type MadeVideo,
  makeMovingFilter,
  makePhoto,
  makeVideo,
} from "./made-media";

// What a phone holds and what its user does with it, all the way to what is sent.

const corners = ["red", "lime", "blue", "yellow"];
/** What people name files. */
const name = `our "boat's" trip`;

async function openEngine(page: Page, files: string | string[]): Promise<void> {
  await page.goto(new URL("media.html", process.env.GALLERY).href);
  await page.waitForFunction(() => "engine" in window);
  await page.setInputFiles("input", files);
}

const examineAll = <Size>(page: Page, sent: readonly { size: Size; url: string }[], folder: string) =>
  Promise.all(sent.map(async ({ size, url }) => ({ size, ...examine(await bytesAt(page, url), folder) })));

/** Hands a file to the engine as a phone does, and gives what is sent of it, or why it is refused. */
async function send(page: Page, path: string, folder: string, edits: Partial<Edits> = {}) {
  await openEngine(page, path);
  const sent = await page.evaluate(async (edits) => {
    const { takeIn, sentOf } = window.engine;
    const taken = await takeIn(document.querySelector("input")!.files![0]!);
    return taken.ok ? sentOf(taken.media, edits) : taken.reason;
  }, edits);
  if (typeof sent === "string") return sent;
  return examineAll(page, sent, folder);
}

const vp9 = ["-c:v", "libvpx-vp9", "-deadline", "realtime", "-cpu-used", "8", "-c:a", "libopus"];
const hevc = [
  ...["-c:v", "libx265", "-preset", "ultrafast", "-tag:v", "hvc1", "-pix_fmt", "yuv420p"],
  ...["-c:a", "aac"],
];

const videos: Record<string, MadeVideo & { extension?: string; sent?: readonly [number, number] }> = {
  "a plain one": { sent: [400, 712] },
  "one turned by 90 degrees": { turn: 90, width: 480, height: 854 },
  "one turned by 180 degrees": { turn: 180, width: 640, height: 360 },
  "one turned by 270 degrees": { turn: 270, width: 480, height: 854 },
  "a silent one": { isSilent: true },
  "one with 60 frames a second": { rate: "60", width: 720, height: 1280 },
  "one with 29.97 frames a second": {
    rate: "30000/1001",
    width: 720,
    height: 1280,
    seconds: 7.9,
    flashAt: 7,
  },
  "a recording of the browser": { extension: "webm", codec: [...vp9, "-live", "1"] },
  "one with odd sides": { extension: "webm", codec: vp9, width: 481, height: 853, sent: [482, 854] },
  "one that this browser can't decode": { codec: hevc },
  "one from an old camera": { extension: "avi", codec: ["-c:v", "mpeg4", "-c:a", "mp3"] },
};

for (const [kind, { extension = "mp4", sent, ...video }] of Object.entries(videos)) {
  test(`a video comes out as it was: ${kind}`, async ({ page }, { outputDir }) => {
    const files = await send(page, makeVideo(outputDir, `${name}.${extension}`, video), outputDir);
    if (typeof files === "string") throw new Error(files);
    const [cover, clip] = files;
    const [width, height] = sent ?? [Math.max(400, video.width ?? 0), video.height ?? 712];
    for (const file of [cover!, clip!]) {
      expect(file.corners).toEqual(corners);
      expect([file.size, file.video!]).toMatchObject(Array(2).fill({ width, height }));
    }
    expect(clip!.video!.codec_name).toBe("h264");
    expect(Math.abs(clip!.seconds - (video.seconds ?? 2))).toBeLessThan(0.1);
    expect(Math.abs(clip!.flashAt! - (video.flashAt ?? 1))).toBeLessThan(0.05);
    expect(clip!.audio?.codec_name).toBe(video.isSilent ? undefined : "aac");
    if (!video.isSilent) expect(Math.abs(clip!.beepAt! - clip!.flashAt!)).toBeLessThan(0.04);
    expect(JSON.stringify(clip!.format.tags)).not.toContain("35.6");
  });
}

const photos: Record<string, (folder: string) => string> = {
  "an upright one": (folder) => makePhoto(folder, `${name}.jpg`),
  "one that only its mark puts upright": (folder) => makePhoto(folder, `${name}.jpg`, 90),
  "one of an iPhone": () => "tests/files/corners.heic",
};

for (const [kind, make] of Object.entries(photos)) {
  test(`a photo comes out as it was: ${kind}`, async ({ page }, { outputDir }) => {
    const files = await send(page, make(outputDir), outputDir);
    if (typeof files === "string") throw new Error(files);
    const [photo, ...others] = files;
    expect(others).toEqual([]);
    expect(photo!.corners).toEqual(corners);
    const { width, height } = photo!.size;
    expect(photo!.video).toMatchObject({ width, height, codec_name: "mjpeg" });
    expect([width >= 400, Math.abs(width / height - 3 / 4) < 0.01]).toEqual([true, true]);
    expect(photo!.hasExif).toBe(false);
  });
}

test("what can't be read is refused with its reason", async ({ page }, { outputDir }) => {
  const refusal = async (name: string, bytes: Uint8Array | string) => {
    const path = join(outputDir, name);
    writeFileSync(path, bytes);
    return send(page, path, outputDir);
  };
  const video = readFileSync(makeVideo(outputDir, "whole.mp4"));
  const large = makeVideo(outputDir, "large.mp4", { width: 1080, height: 2002, seconds: 0.1 });
  expect(await refusal("cut.mp4", video.subarray(0, video.length / 2))).toBe("damaged");
  expect(await refusal("cut.jpg", readFileSync(makePhoto(outputDir, "whole.jpg")).subarray(0, 90))).toBe(
    "damaged",
  );
  expect(await refusal("letter.mp4", "Dear Sara,")).toBe("unsupported");
  expect(await send(page, large, outputDir)).toBe("tooLarge");
});

test("an edited video shows and sounds as its author left it", async ({ page }, { outputDir }) => {
  const path = makeVideo(outputDir, `${name}.mp4`, { width: 480, height: 854, seconds: 3, flashAt: 1.5 });
  await openEngine(page, path);
  const sent = await page.evaluate(async () => {
    /** A square in the colour, at this place of an otherwise transparent picture. */
    const square = (color: string, x: number, y: number) => {
      const canvas = new OffscreenCanvas(100, 100);
      const context = canvas.getContext("2d")!;
      context.fillStyle = color;
      context.fillRect(x * 100, y * 100, 20, 20);
      return canvas.convertToBlob();
    };
    const { takeIn, sentOf } = window.engine;
    const taken = await takeIn(document.querySelector("input")!.files![0]!);
    if (!taken.ok) throw new Error(taken.reason);
    const edits = {
      crop: { x: 0, y: 0, width: 1, height: 0.7 },
      part: [1, 2.5] as const,
      cover: 2.2,
      filters: [{ name: "", file: await square("white", 0.8, 0.8), seconds: 1, shownIn: [0, 1.5] as const }],
      overlays: [
        // They lie on all of the video, also where that is cropped.
        { tool: "", state: null, picture: await square("black", 0, 0.55) },
        { tool: "", state: null, picture: await square("blue", 0.8, 0) },
      ],
    };
    return sentOf(taken.media, edits);
  });
  const [cover, clip] = await examineAll(page, sent, outputDir);
  expect(clip!.video).toMatchObject({ width: 480, height: 598 });
  expect(Math.abs(clip!.seconds - 1.5)).toBeLessThan(0.1);
  expect(Math.abs(clip!.flashAt! - 0.5)).toBeLessThan(0.05);
  expect(Math.abs(clip!.beepAt! - clip!.flashAt!)).toBeLessThan(0.04);
  expect(clip!.corners).toEqual(["red", "blue", "black", "white"]);
  const below = [0.2, 0.45, 0.55, 1.4].map((second) => clip!.colorAt(second, 0.9, 0.9));
  expect(below).toEqual(["white", "white", "gray", "gray"]);
  expect(clip!.colorAt(1.4, 0.9, 0.25)).toBe("blue");
  expect(cover!.corners).toEqual(["red", "blue", "black", "gray"]);
});

test("a photo under a moving filter becomes a clip, with the sound that was added", async ({ page }, {
  outputDir,
}) => {
  await openEngine(page, [
    makePhoto(outputDir, "photo.jpg", 90),
    makeMovingFilter(outputDir),
    makeVideo(outputDir, "sound.mp4", { seconds: 4, flashAt: 2 }),
  ]);
  const sent = await page.evaluate(async () => {
    const [photo, filter, sound] = document.querySelector("input")!.files!;
    const { takeIn, sentOf } = window.engine;
    const taken = await takeIn(photo!);
    if (!taken.ok) throw new Error(taken.reason);
    const edits = {
      filters: [{ name: "", file: filter!, seconds: 2, shownIn: null }],
      sound: { title: "", file: sound!, part: [1.5, 4] as const },
    };
    return sentOf(taken.media, edits);
  });
  const [cover, clip] = await examineAll(page, sent, outputDir);
  expect(cover!.corners).toEqual(["red", "lime", "blue", "yellow"]);
  expect(Math.abs(clip!.seconds - 5)).toBeLessThan(0.1);
  expect(Math.abs(clip!.beepAt! - 0.5)).toBeLessThan(0.04);
  expect([0.5, 1.5, 4.5].map((second) => clip!.colorAt(second, 0.5, 0.5))).toEqual(["gray", "white", "gray"]);
});

test("of two videos side by side the fastest keeps all its pictures, and their sounds don’t crackle", async ({
  page,
}, { outputDir }) => {
  await openEngine(page, [
    makeVideo(outputDir, "slow.mp4", { rate: "12" }),
    makeVideo(outputDir, "fast.mp4", { rate: "30" }),
  ]);
  const made = await page.evaluate(async () => {
    const [left, right] = document.querySelector("input")!.files!;
    const half = { y: 0, width: 0.5, height: 1 };
    const layers = [
      { file: left!, kind: "video", box: { x: 0, ...half } } as const,
      { file: right!, kind: "video", box: { x: 0.5, ...half } } as const,
    ];
    const sounds = [{ file: left! }, { file: right! }];
    return URL.createObjectURL(
      await window.engine.compose({ width: 720, height: 640, seconds: 2, layers, sounds }),
    );
  });
  const bytes = await bytesAt(page, made);
  expect(examine(bytes, outputDir).video!.avg_frame_rate).toBe("30/1");
  expect(loudnessOf(bytes, outputDir)).toBeLessThan(1.2);
});

test("work that is given up ends at once, and the next isn't held up by it", async ({ page }, {
  outputDir,
}) => {
  await openEngine(page, [makeVideo(outputDir, "long.mp4", { width: 720, height: 1280, seconds: 20 })]);
  const { waited, lateNews, next } = await page.evaluate(async () => {
    const { takeIn, noEdits, PostFiles } = window.engine;
    const taken = await takeIn(document.querySelector("input")!.files![0]!);
    if (!taken.ok) throw new Error(taken.reason);
    const make = (seconds: number) =>
      new PostFiles([{ id: "1", source: taken.media, edits: { ...noEdits, part: [0, seconds] } }]);
    const closing = new AbortController();
    let news = 0;
    let isMoving = () => {};
    const moves = new Promise<void>((resolve) => {
      isMoving = resolve;
    });
    const files = make(19).take((share) => {
      news++;
      if (share > 0) isMoving();
    }, closing.signal);
    await moves;
    const start = performance.now();
    closing.abort();
    await files.catch(() => {});
    const waited = performance.now() - start;
    const before = news;
    const next = await make(0.5).take(() => {}, new AbortController().signal);
    return { waited, lateNews: news - before, next: next.length };
  });
  expect(waited).toBeLessThan(500);
  expect([lateNews, next]).toEqual([0, 2]);
});
