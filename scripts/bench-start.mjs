import { ifQuiet } from "./quiet.mjs";

const runs = 5;

/** Counts what the page can't tell by itself before its own code runs. */
function count() {
  window.blocked = 0;
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries()) window.blocked += duration - 50;
  }).observe({ type: "longtask", buffered: true });
  const noticePicture = () => {
    const picture = document.querySelector("[data-post] img, [data-post] video");
    if (picture?.complete || picture?.readyState >= 2) window.pictureAt ??= performance.now();
    else requestAnimationFrame(noticePicture);
  };
  requestAnimationFrame(noticePicture);
}

async function measure(context, address) {
  const page = await context.newPage();
  await page.addInitScript(count);
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  // To record the network would hold up the page.
  await session.send("Network.clearBrowserCache");
  await page.goto(address);
  await page.waitForFunction(() => window.pictureAt, null, { timeout: 20_000 });
  const script = await page.evaluate(() => {
    const scripts = performance.getEntriesByType("resource").filter(({ name }) => name.endsWith(".js"));
    return scripts.reduce((sum, { transferSize }) => sum + transferSize, 0) / 1024;
  });
  await page.waitForTimeout(1000);
  const times = await page.evaluate(() => ({
    paint: performance.getEntriesByName("first-contentful-paint")[0]?.startTime,
    blocked: window.blocked,
    picture: window.pictureAt,
  }));
  await page.close();
  return { script, ...times };
}

/** The start of the app for a signed-in user, until the first post's picture shows. */
export async function benchStart(context, address) {
  const results = [];
  for (let each = 0; each < runs; each++) results.push(await measure(context, address));
  const median = (name) => results.map((result) => result[name]).sort((a, b) => a - b)[runs >> 1];
  console.log(`script until the first post   ${median("script").toFixed(0)} KiB`);
  console.log(`first paint                   ${median("paint").toFixed(0)} ms`);
  console.log(`main thread blocked           ${ifQuiet(`${median("blocked").toFixed(0)} ms`)}`);
  console.log(`first post's picture          ${median("picture").toFixed(0)} ms`);
}
