/*
 * Makes a test video and a picture with FFmpeg in a temporary folder, gives both to the gallery's
 * media page, and compares how long the page and FFmpeg take for the same exports. The file names
 * tie it together: those in `exports` must be the ones written to the folder, because the page
 * finds its files by name. The limits in `most` are only printed beside the results; going over
 * one stops nothing. It needs an `ffmpeg` command on the path.
 */
import { execFileSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { serveGallery } from "../serve-gallery.mjs";
import { mainThread } from "./main-thread.mjs";

const size = "720x1280";
/** A red square, and nothing around it. */
const picture = "color=red:s=300x300,format=rgba,pad=720:1280:60:200:black@0";
/**
 * Used for the input as well as for FFmpeg's own exports. These options apply to the output, so
 * they stand after the inputs and right before the output's name.
 */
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

/**
 * `file` is only a name here, as a composition is sent to the page as plain data. exportOnce puts
 * the File itself in its place.
 */
const video = { file: "in.mp4", kind: "video" };
/**
 * Two halves 360 wide stand side by side, which makes 720 × 640, and both sounds are mixed. The
 * duet's boxes, at 0 and 0.5 with half the width, describe the same picture.
 */
const beside = "[0]scale=360:640[own];[1]scale=360:640[other];[own][other]hstack;amix";

/** What is made of ten seconds, and how FFmpeg makes the same. */
const exports = [
  {
    name: "export of 10 s, plain",
    most: 2,
    native: ["-i", "in.mp4", "-vf", "scale=540:960"],
    composition: { width: 540, height: 960, layers: [video], sounds: [{ file: "in.mp4" }] },
  },
  {
    name: "with a picture over it",
    most: 5,
    native: ["-i", "in.mp4", "-i", "over.png", "-filter_complex", "overlay"],
    composition: {
      ...{ width: 720, height: 1280, sounds: [{ file: "in.mp4" }] },
      layers: [video, { file: "over.png", kind: "picture" }],
    },
  },
  {
    name: "duet, side by side",
    most: 5,
    native: ["-i", "in.mp4", "-i", "in.mp4", "-filter_complex", beside],
    composition: {
      ...{ width: 720, height: 640, sounds: [{ file: "in.mp4" }, { file: "in.mp4" }] },
      layers: [0, 0.5].map((x) => ({ ...video, box: { x, y: 0, width: 0.5, height: 1 } })),
    },
  },
];

/**
 * Only for work that blocks until it is done, as execFileSync does. It would not wait for a
 * promise.
 */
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
  // The second and third fields of statm are resident and shared pages, here taken as 4,096 bytes
  // each. Shared ones are left out, or each process would add them again. With 50,000 resident and
  // 20,000 shared, 30,000 × 4,096 bytes give 123 MB.
  return Math.round(pages.reduce((sum, [, resident, shared]) => sum + (resident - shared) * 4096, 0) / 1e6);
}

/** Ten seconds in which a template's card and five photos turn into one another. In the page; tells how long it took. */
async function makeFilm() {
  // Relies on the order in which setInputFiles gets the files: the video first, whose sound serves
  // as music, then the picture.
  const [music, picture] = document.querySelector("input").files;
  const canvas = Object.assign(document.createElement("canvas"), { width: 720, height: 1280 });
  // A canvas can hand over its control only once, so each film needs a new one.
  const drawn = canvas.transferControlToOffscreen();
  const fade = "vec4 transition(vec2 at) { return mix(getFromColor(at), getToColor(at), progress); }";
  // Five transitions, one between each two neighbours of the six pictures.
  const transitions = Array(5).fill({ openGlCommand: fade, progress: 0.033, numberOfImages: 2 });
  const film = { canvas: drawn, pictures: Array(6).fill(picture), transitions, music };
  const start = performance.now();
  await window.engine.mediaJob("writeSlideshow", film, {}, [drawn]);
  return performance.now() - start;
}

/** Exports of ten seconds beside native FFmpeg, what they keep the page busy with, and what ten of them leave behind. */
export async function benchExports(context, address) {
  // The sample network takes the port after the app's.
  const port = Number(new URL(address).port) + 2;
  const folder = mkdtempSync(join(tmpdir(), "exports-"));
  const run = (...args) => execFileSync("ffmpeg", ["-v", "error", "-y", ...args], { cwd: folder });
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
      "in.mp4",
    );
    run("-f", "lavfi", "-i", picture, "-frames:v", "1", "over.png");
    const page = await context.newPage();
    await page.goto(`http://localhost:${port}/src/dev/media.html`);
    await page.waitForFunction(() => "engine" in window);
    await page.setInputFiles(
      "input",
      ["in.mp4", "over.png"].map((name) => join(folder, name)),
    );
    const exportOnce = ({ composition }) =>
      page.evaluate(async (composition) => {
        // Looked up before the clock starts, so that only composing is timed.
        const files = Object.fromEntries(
          [...document.querySelector("input").files].map((file) => [file.name, file]),
        );
        const withFile = (one) => ({ ...one, file: files[one.file] });
        const layers = composition.layers.map(withFile);
        const sounds = composition.sounds.map(withFile);
        const start = performance.now();
        await window.engine.compose({ ...composition, seconds: 10, layers, sounds });
        return performance.now() - start;
      }, composition);

    const [plain] = exports;
    // Not measured: what only a first export has to do stays out of the figures below.
    await exportOnce(plain);
    const longestTasks = [];
    for (const one of exports) {
      // FFmpeg has finished before the page begins, so the two don't compete for the processor. If
      // it takes 2,000 ms and the page 6,000, the line says 6.0 s and 3.0 times.
      const native = timed(() => run(...one.native, ...h264, "out.mp4"));
      let ms;
      const { longest } = await mainThread(page, async () => {
        // Kept in a variable outside, since mainThread returns only its own figures and not the
        // result of the work.
        ms = await exportOnce(one);
      });
      longestTasks.push(longest);
      const times = (ms / native).toFixed(1);
      const seconds = (ms / 1000).toFixed(1);
      console.log(`${one.name.padEnd(30)}${seconds} s, ${times} times native FFmpeg (at most ${one.most})`);
    }
    const filmMs = await page.evaluate(makeFilm);
    console.log(`template of five photos       ${(filmMs / 1000).toFixed(1)} s (at most 10)`);
    console.log(`longest task of the page      ${Math.max(...longestTasks)} ms`);
    const before = await memory(context.browser());
    // One after another, so that the second figure shows what stays behind and not what several
    // exports need at once.
    for (let each = 0; each < 10; each++) await exportOnce(plain);
    console.log(`memory, and after ten more    ${before}, ${await memory(context.browser())} MB`);
    await page.close();
  } finally {
    await gallery.close();
    rmSync(folder, { recursive: true });
  }
}
