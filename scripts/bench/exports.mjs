import { execFileSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { serveGallery } from "../serve-gallery.mjs";
import { mainThread } from "./main-thread.mjs";

const size = "720x1280";
/** A red square, and nothing around it. */
const picture = "color=red:s=300x300,format=rgba,pad=720:1280:60:200:black@0";
const h264 = [
  "-c:v",
  "libx264",
  "-preset",
  "ultrafast",
  "-b:v",
  "3100k",
  "-pix_fmt",
  "yuv420p",
  "-c:a",
  "aac",
];
const run = (...args) => execFileSync("ffmpeg", ["-v", "error", "-y", ...args]);

function timed(work) {
  const start = performance.now();
  work();
  return performance.now() - start;
}

/** What the browser holds in memory, in MB. Only Linux tells. */
async function memory(browser) {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send("SystemInfo.getProcessInfo");
  const pages = processInfo.map(({ id }) => readFileSync(`/proc/${id}/statm`, "utf8").split(" "));
  return Math.round(pages.reduce((sum, [, resident, shared]) => sum + (resident - shared) * 4096, 0) / 1e6);
}

/** Exports of ten seconds beside native FFmpeg, what they keep the page busy with, and what ten of them leave behind. */
export async function benchExports(context, address) {
  // The sample network takes the port after the app's.
  const port = Number(new URL(address).port) + 2;
  const folder = mkdtempSync(join(tmpdir(), "exports-"));
  const file = (name) => join(folder, name);
  const gallery = await serveGallery(port);
  try {
    run(
      "-f",
      "lavfi",
      "-i",
      `testsrc2=s=${size}:r=30`,
      "-f",
      "lavfi",
      "-i",
      "sine",
      "-t",
      "10",
      ...h264,
      file("in.mp4"),
    );
    run("-f", "lavfi", "-i", picture, "-frames:v", "1", file("over.png"));
    const native = {
      plain: timed(() => run("-i", file("in.mp4"), "-vf", "scale=540:960", ...h264, file("plain.mp4"))),
      covered: timed(() =>
        run(
          "-i",
          file("in.mp4"),
          "-i",
          file("over.png"),
          "-filter_complex",
          "overlay",
          ...h264,
          file("covered.mp4"),
        ),
      ),
    };
    const page = await context.newPage();
    await page.goto(`http://localhost:${port}/src/dev/media.html`);
    await page.waitForFunction(() => "engine" in window);
    await page.setInputFiles("input", [file("in.mp4"), file("over.png")]);
    const exportOnce = (isCovered) =>
      page.evaluate(async (isCovered) => {
        const [video, over] = document.querySelector("input").files;
        const layers = [{ file: video, kind: "video" }];
        if (isCovered) layers.push({ file: over, kind: "picture" });
        const [width, height] = isCovered ? [720, 1280] : [540, 960];
        const start = performance.now();
        await window.engine.compose({ width, height, seconds: 10, layers, sounds: [{ file: video }] });
        return performance.now() - start;
      }, isCovered);

    await exportOnce(false);
    const longestTasks = [];
    for (const [name, isCovered, most] of [
      ["export of 10 s, plain ", false, 2],
      ["with a picture over it", true, 5],
    ]) {
      let ms;
      const { longest } = await mainThread(page, async () => {
        ms = await exportOnce(isCovered);
      });
      longestTasks.push(longest);
      const times = (ms / (isCovered ? native.covered : native.plain)).toFixed(1);
      const seconds = (ms / 1000).toFixed(1);
      console.log(`${name}        ${seconds} s, ${times} times native FFmpeg (at most ${most})`);
    }
    console.log(`longest task of the page      ${Math.max(...longestTasks)} ms`);
    const before = await memory(context.browser());
    for (let each = 0; each < 10; each++) await exportOnce(false);
    console.log(`memory, and after ten more    ${before}, ${await memory(context.browser())} MB`);
    await page.close();
  } finally {
    await gallery.close();
    rmSync(folder, { recursive: true });
  }
}
