/*
 * Drags through explore's grid to 30 tiles and then on to 300, and prints the memory at both
 * points, the long tasks between them and the number of video players. readUntil does the
 * scrolling and also keeps the highest count of loaded players in `most`, over both stretches. The
 * context must run rememberPlayers in its pages, as window.players comes from there.
 */
import { fingersOn } from "../../tests/fingers.mjs";
import { mainThread } from "./main-thread.mjs";

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));
const columns = 3;

/** How explore's grid follows the thumb, and what it costs to read on in it. */
export async function benchGrid(context, address) {
  const page = await context.newPage();
  await page.goto(address);
  await page.locator("[data-tab=explore]").click();
  await page.getByRole("button", { name: "Trending" }).click();
  // It explains the choice of cultures, once, when a minute is over.
  await page.locator("[data-hint] button").click({ timeout: 90_000 });
  await wait(2000);
  const session = await context.newCDPSession(page);
  const fingers = await fingersOn(page);
  let most = 0;
  const players = () => page.evaluate(() => window.players());

  /** How many tiles the user has seen. */
  const seen = () =>
    page.evaluate((columns) => {
      const tile = document.querySelector("[data-tile]:not([data-large])");
      let scroller = tile;
      while (getComputedStyle(scroller).overflowY !== "auto") scroller = scroller.parentElement;
      const below = scroller.scrollTop + scroller.clientHeight;
      const { width } = tile.getBoundingClientRect();
      // Takes a row to be as high as a small tile is wide, plus a gap of 6 pixels. With tiles of
      // 126 and the lower edge of the view at 1,320, that is 1,320 / 132 = 10 rows, or 30 tiles.
      return Math.floor(below / (width + 6)) * columns;
    }, columns);
  const readUntil = async (tiles) => {
    // Also ends when a drag brings nothing new, as at the end of the list. The result may then be
    // less than asked for, so the caller prints the real count.
    for (let last = -1, now = await seen(); now < tiles && now !== last; last = now, now = await seen()) {
      await fingers.drag([200, 700], [200, 200], { steps: 20 });
      await wait(700);
      const { loaded } = await players();
      most = Math.max(most, loaded);
    }
    return seen();
  };
  const memory = async () => {
    await wait(1000);
    // Otherwise objects that nothing uses any more would count, too.
    await session.send("HeapProfiler.collectGarbage");
    const { usedSize } = await session.send("Runtime.getHeapUsage");
    const { nodes } = await session.send("Memory.getDOMCounters");
    return `${(usedSize / 2 ** 20).toFixed(1)} MiB, ${nodes} nodes`;
  };

  await readUntil(30);
  console.log(`memory after 30 tiles         ${await memory()}`);
  let count = 0;
  const { late, longest } = await mainThread(page, async () => {
    count = await readUntil(300);
  });
  console.log(`memory after ${count} tiles        ${await memory()}`);
  console.log(`tasks over 16 ms meanwhile    ${late}, the longest ${longest} ms`);
  const { playing } = await players();
  console.log(`players meanwhile             ${most} at most; ${playing} playing at the end`);
  await page.close();
}
