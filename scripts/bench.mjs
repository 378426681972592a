// Measures the built app: npm run bench, or a part of it, such as npm run bench grid
import { spawn } from "node:child_process";
import { once } from "node:events";
import { chromium } from "playwright-core";
import { findChromium } from "../tests/chromium.mjs";
import { sara, signInAs } from "../tests/steps.mjs";
import { benchChat } from "./bench/chat.mjs";
import { benchDrag } from "./bench/drag.mjs";
import { benchExports } from "./bench/exports.mjs";
import { benchGrid } from "./bench/grid.mjs";
import { measureMachine, slowdown } from "./bench/main-thread.mjs";
import { rememberPlayers } from "./bench/players-made.mjs";
import { benchStart } from "./bench/start.mjs";
import { benchStories } from "./bench/stories.mjs";
import { benchSwipe } from "./bench/swipe.mjs";
import { installPackages, run } from "./prepare.mjs";

const parts = {
  start: benchStart,
  swipe: benchSwipe,
  grid: benchGrid,
  stories: benchStories,
  chat: benchChat,
  drag: benchDrag,
  exports: benchExports,
};
const [chosen] = process.argv.slice(2);
if (chosen && !(chosen in parts))
  throw new Error(`There are only these parts: ${Object.keys(parts).join(", ")}`);

const port = Number(process.env.PORT ?? 8290);
const address = `http://localhost:${port}/`;

installPackages();
run("npm", "run", "--silent", "build");
const server = spawn("node", ["dist/server/main.js"], {
  env: { ...process.env, PORT: String(port), SAMPLE_CODE: "12345" },
});
await once(server.stdout, "data");

const browser = await chromium.launch({ executablePath: findChromium() });
try {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    serviceWorkers: "block",
  });
  // Players use the same few elements again and again, from the start.
  await context.addInitScript(rememberPlayers);
  const page = await context.newPage();
  await page.goto(address);
  await signInAs(page, sara);
  await page.locator("[data-post] img, [data-post] video").filter({ visible: true }).first().waitFor();
  // The first video that is watched explains its sound switch, once. The next action closes that.
  for (let post = 0; post < 8; post++) {
    await page.getByRole("region", { name: "Posts" }).press("ArrowDown");
    await page.waitForTimeout(1500);
  }
  await page.close();

  for (const [name, bench] of Object.entries(parts)) {
    if (chosen && name !== chosen) continue;
    // What else runs on it changes its speed.
    await measureMachine(browser);
    console.log(`${name}: a cheap phone takes ${slowdown.toFixed(1)} times longer than this machine`);
    await bench(context, address);
  }
} finally {
  await browser.close();
  server.kill();
}
