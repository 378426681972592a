// Says how well the app follows a finger: the longest tasks of the page's main thread while something is dragged, on a
// CPU slowed fourfold.
import { chromium } from "playwright-core";
import { fingersOn } from "../tests/fingers.mjs";
import { mainThreadTasks } from "./main-thread.mjs";
import { serveGallery } from "./serve-gallery.mjs";

const port = Number(process.env.PORT ?? 8195);
const slowdown = 4;

/** Each drag starts at the middle of what `on` finds and goes `by` pixels there and half the way back. */
const drags = [
  { name: "feed", example: "pages", on: "[aria-label=Posts]", by: [0, -350] },
  { name: "album", example: "pages", on: "[aria-label=Album]", by: [-250, 0] },
  { name: "row", example: "swipe-rows", on: "text=A row with two actions", by: [-150, 0] },
  {
    name: "sheet",
    example: "draggable-sheets",
    prepare: (page) => page.getByRole("button", { name: "Long" }).click(),
    on: "[role=dialog] p",
    by: [0, 200],
  },
  {
    name: "zoom",
    example: "pictures",
    prepare: async (page) => {
      await page.getByTestId("viewer").scrollIntoViewIfNeeded();
      for (let step = 0; step < 5; step++) await page.keyboard.press("+");
    },
    on: "[data-testid=viewer]",
    by: [150, 0],
  },
];

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** The finger stays on the screen. */
async function drag(page, { touch }, { on, by }) {
  const box = await page.locator(on).first().boundingBox();
  const start = [box.x + box.width / 2 - by[0] / 2, box.y + box.height / 2 - by[1] / 2];
  const at = (share) => [[start[0] + by[0] * share, start[1] + by[1] * share]];
  await touch("touchStart", at(0));
  for (let share = 0; share < 1.5; share += 0.025) {
    await touch("touchMove", at(Math.min(share, 2 - share)));
    await wait(12);
  }
}

const server = await serveGallery(port);
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium" });
try {
  for (const one of drags) {
    const page = await browser.newPage({
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      isMobile: true,
    });
    await page.goto(`http://localhost:${port}/src/dev/gallery.html#${one.example}`);
    await page.getByRole("main").waitFor();
    await one.prepare?.(page);
    await wait(1000);
    const session = await page.context().newCDPSession(page);
    await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
    const fingers = await fingersOn(page);
    // The first time the browser still compiles the code.
    for (const time of ["first", "then"]) {
      const tasks = await mainThreadTasks(page, () => drag(page, fingers, one));
      await fingers.touch("touchEnd", []);
      const late = tasks.filter((length) => length > 16).length;
      console.log(
        `${one.name.padEnd(6)} ${time.padEnd(6)} longest task ${tasks[0].toFixed(1)} ms, ${late} of ${tasks.length} over 16 ms`,
      );
      await wait(1500);
    }
    await page.close();
  }
} finally {
  await browser.close();
  await server.close();
}
