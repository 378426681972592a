import { mainThread, slowdown } from "./main-thread.mjs";

const runs = 5;

/** Notices what the page can't tell by itself. */
function watchForPicture() {
  const look = () => {
    const picture = document.querySelector("[data-post] img, [data-post] video");
    if (picture?.complete || picture?.readyState >= 2) window.pictureAt ??= performance.now();
    else requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}

async function measure(context, address) {
  const page = await context.newPage();
  await page.addInitScript(watchForPicture);
  const session = await context.newCDPSession(page);
  const open = async () => {
    // To record the network would hold up the page.
    await session.send("Network.clearBrowserCache");
    await page.goto(address);
    await page.waitForFunction(() => window.pictureAt, null, { timeout: 20_000 });
  };
  await session.send("Emulation.setCPUThrottlingRate", { rate: Math.max(slowdown, 1) });
  await open();
  const seen = await page.evaluate(() => {
    const scripts = performance.getEntriesByType("resource").filter(({ name }) => name.endsWith(".js"));
    return {
      script: scripts.reduce((sum, { transferSize }) => sum + transferSize, 0) / 1024,
      paint: performance.getEntriesByName("first-contentful-paint")[0]?.startTime,
      picture: window.pictureAt,
    };
  });
  await session.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  const { blocked } = await mainThread(page, async () => {
    await open();
    await page.waitForTimeout(1000);
  });
  await page.close();
  return { ...seen, blocked };
}

/** The start of the app for a signed-in user, until the first post's picture shows. */
export async function benchStart(context, address) {
  const results = [];
  for (let each = 0; each < runs; each++) results.push(await measure(context, address));
  const sorted = (name) => results.map((result) => result[name]).sort((a, b) => a - b);
  const median = (name) => sorted(name)[runs >> 1].toFixed(0);
  // What else runs on the machine holds up a start, so the fastest one says most.
  const fastest = (name) => sorted(name)[0].toFixed(0);
  console.log(`script until the first post   ${median("script")} KiB`);
  console.log(`first paint                   ${fastest("paint")} ms`);
  console.log(`main thread blocked           ${median("blocked")} ms`);
  console.log(`first post's picture          ${fastest("picture")} ms`);
}
