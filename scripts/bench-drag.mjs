// Says how well the app follows a finger: the longest tasks of the page's main thread while something is dragged, on a
// CPU slowed fourfold. A task over 16 ms costs a frame. The figures are processor time, so that other programs on the
// machine don't count.
import { chromium } from "playwright-core";
import { build, preview } from "vite";

const port = Number(process.env.PORT ?? 8195);
const outDir = "node_modules/.cache/bench-drag";
const slowdown = 4;

/** Each drag starts at the middle of what `on` finds and goes `by` pixels there and half the way back. */
const drags = [
  { name: "feed", example: "pages", on: "[aria-label=Posts]", by: [0, -350] },
  { name: "album", example: "pages", on: "[aria-label=Album]", by: [-250, 0] },
];

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

async function drag(page, session, { on, by }) {
  const box = await page.locator(on).first().boundingBox();
  const start = [box.x + box.width / 2 - by[0] / 2, box.y + box.height / 2 - by[1] / 2];
  const touch = (type, share) =>
    session.send("Input.dispatchTouchEvent", {
      type,
      touchPoints: share === null ? [] : [{ x: start[0] + by[0] * share, y: start[1] + by[1] * share }],
    });
  await page.evaluate(() => performance.mark("drag starts"));
  await touch("touchStart", 0);
  const steps = 60;
  for (let step = 1; step <= steps; step++) {
    const share = step / steps;
    await touch("touchMove", share < 0.67 ? share * 1.5 : 1 - (share - 0.67) * 1.5);
    await wait(12);
  }
  await page.evaluate(() => performance.mark("drag ends"));
  await touch("touchEnd", null);
}

/** The lengths in milliseconds of the main thread's tasks during a drag, the longest first. */
async function traced(browser, page, work) {
  await browser.startTracing(page, { categories: ["toplevel", "blink.user_timing"] });
  await work();
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  const mainThreads = new Set(
    traceEvents
      .filter(({ name, args }) => name === "thread_name" && args.name === "CrRendererMain")
      .map(({ pid, tid }) => `${pid} ${tid}`),
  );
  const [from, to] = ["drag starts", "drag ends"].map(
    (mark) => traceEvents.find(({ name }) => name === mark).ts,
  );
  return traceEvents
    .filter(({ name, pid, tid }) => /RunTask$/.test(name) && mainThreads.has(`${pid} ${tid}`))
    .filter(({ ts }) => ts > from && ts < to)
    .map(({ tdur }) => (tdur ?? 0) / 1000)
    .sort((a, b) => b - a);
}

await build({ mode: "development", logLevel: "error", build: { outDir, emptyOutDir: true } });
const server = await preview({ build: { outDir }, preview: { port, strictPort: true } });
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium" });
try {
  for (const one of drags) {
    const page = await browser.newPage({
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      isMobile: true,
    });
    await page.goto(`http://localhost:${port}/src/dev/gallery.html#${one.example}`);
    await page.locator(one.on).first().waitFor();
    await wait(1000);
    const session = await page.context().newCDPSession(page);
    await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
    const tasks = await traced(browser, page, () => drag(page, session, one));
    const late = tasks.filter((length) => length > 16).length;
    console.log(
      `${one.name.padEnd(10)} longest task ${tasks[0].toFixed(1)} ms, ${late} of ${tasks.length} over 16 ms`,
    );
    await page.close();
  }
} finally {
  await browser.close();
  await server.close();
}
