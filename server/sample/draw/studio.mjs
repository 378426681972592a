import { execFile, spawnSync } from "node:child_process";
import { readFile } from "node:fs/promises";
import { availableParallelism } from "node:os";
import { extname, resolve } from "node:path";
import { fileURLToPath } from "node:url";
import { promisify } from "node:util";
import { chromium } from "playwright-core";

const ROOT = fileURLToPath(new URL("../../..", import.meta.url));
const TYPES = {
  ".mjs": "text/javascript",
  ".svg": "image/svg+xml",
  ".html": "text/html",
  ".woff2": "font/woff2",
};
const CHROMIUM = process.env.CHROMIUM ?? "/usr/bin/chromium";
const FFMPEG = process.env.FFMPEG ?? "ffmpeg";

/** Stops with one line if a program that the drawings need isn't there. */
export function checkTools() {
  const missing = [
    [CHROMIUM, "--version", "CHROMIUM"],
    [FFMPEG, "-version", "FFMPEG"],
  ].filter(([program, question]) => spawnSync(program, [question]).status !== 0);
  if (missing.length === 0) return;
  const names = missing.map(([program, , variable]) => `${program} (or set ${variable} to where it is)`);
  console.error(`Can't draw, missing: ${names.join(", ")}`);
  process.exit(1);
}

/** An empty page that loads the repo's own modules from http://studio/, with no server and no network. */
async function openPage() {
  const browser = await chromium.launch({
    executablePath: CHROMIUM,
    args: [
      "--use-angle=swiftshader",
      "--enable-unsafe-swiftshader",
      "--ignore-gpu-blocklist",
      "--disable-gpu-watchdog",
    ],
  });
  const page = await browser.newPage();
  page.setDefaultTimeout(0);
  await page.route("http://studio/**", async (route) => {
    const path = decodeURIComponent(new URL(route.request().url()).pathname);
    if (path === "/") return route.fulfill({ contentType: "text/html", body: "<!doctype html>" });
    try {
      const body = await readFile(resolve(ROOT, `.${path}`));
      return await route.fulfill({ contentType: TYPES[extname(path)] ?? "application/octet-stream", body });
    } catch {
      return route.fulfill({ status: 404, body: "" });
    }
  });
  await page.goto("http://studio/");
  return page;
}

/** Does all jobs, several at a time: each lane has a browser of its own, because one draws only one thing at once. */
export async function inLanes(jobs, work, count = Math.max(1, Math.min(4, availableParallelism() >> 1))) {
  const waiting = [...jobs.entries()];
  const lane = async () => {
    let page;
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      page ??= await openPage();
      await work(page, next[1], next[0]);
    }
    await page?.context().browser().close();
  };
  await Promise.all(Array.from({ length: count }, lane));
}

/** Draws a picture and returns its files, one Buffer for each entry of `wanted`. */
export async function develop(page, job, wanted) {
  const files = await page.evaluate(
    async ([job, wanted]) => {
      const stage = await import("/server/sample/draw/stage/perform.mjs");
      return stage.develop(job, wanted);
    },
    [job, wanted],
  );
  return files.map((file) => Buffer.from(file, "base64"));
}

/** Runs ffmpeg; writes over what is there. The arguments come in groups, as they belong together. */
export function ffmpeg(...groups) {
  return promisify(execFile)(FFMPEG, ["-v", "error", "-y", ...groups.flat().map(String)]);
}
