import { expect, type Page, test } from "@playwright/test";
import { examine, type MadeVideo, makeVideo } from "./made-media";

const colors = ["red", "lime", "blue", "yellow"];

async function openEngine(page: Page): Promise<void> {
  await page.goto(new URL("media.html", process.env.GALLERY).href);
  await page.waitForFunction(() => "engine" in window);
}

/** Hands files to the engine as a phone does, and gives what is sent of them. */
async function sendUnedited(page: Page, path: string) {
  await page.setInputFiles("input", path);
  const sent = await page.evaluate(async () => {
    const file = document.querySelector("input")!.files![0]!;
    const taken = await window.engine.takeIn(file);
    if (!taken.ok) return taken.reason;
    const item = { id: "1", source: taken.media, edits: window.engine.noEdits };
    const files = await new window.engine.PostFiles([item]).take(() => {}, new AbortController().signal);
    const read = async (file: File) => [...new Uint8Array(await file.arrayBuffer())];
    return Promise.all(
      files.map(async ({ file, ...size }) => ({ ...size, name: file.name, bytes: await read(file) })),
    );
  });
  if (typeof sent === "string") return sent;
  return sent.map(({ bytes, ...rest }) => ({ ...rest, bytes: Uint8Array.from(bytes) }));
}

const videos: readonly [name: string, video: MadeVideo, size: readonly [number, number]][] = [
  ["an upright one", {}, [400, 712]],
  ["one on its side", { turn: 90, width: 640, height: 360 }, [640, 360]],
];

for (const [name, video, [width, height]] of videos) {
  test(`a video is sent as it shows: ${name}`, async ({ page }, { outputDir }) => {
    await openEngine(page);
    const sent = await sendUnedited(page, makeVideo(outputDir, "a 'b' \"c\".mp4", video));
    if (typeof sent === "string") throw new Error(sent);
    const [cover, clip] = sent.map(({ bytes }) => examine(bytes, outputDir));
    expect(cover!.corners).toEqual(colors);
    expect(clip!.corners).toEqual(colors);
    expect([clip!.video!.width, clip!.video!.height]).toEqual([width, height]);
    expect(clip!.beepAt).toBeCloseTo(clip!.flashAt!, 1);
  });
}
