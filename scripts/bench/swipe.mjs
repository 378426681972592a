import { fingersOn } from "../../tests/fingers.mjs";
import { mainThread } from "./main-thread.mjs";

const wait = (milliseconds) => new Promise((resolve) => setTimeout(resolve, milliseconds));

async function openFeed(context, address) {
  const page = await context.newPage();
  await page.goto(address);
  await page.locator("[data-post]").first().waitFor();
  await wait(1000);
  return { page, session: await context.newCDPSession(page) };
}

/** Swipes to the next post, and waits until it has come to rest. */
async function swipe(fingers) {
  await fingers.drag([200, 600], [200, 300], { steps: 20 });
  await wait(1200);
}

/** From the moment when a post has come to rest until its video shows a picture, in milliseconds. */
function timeVideos() {
  window.videoTimes = [];
  document
    .querySelector("section[aria-label=Posts]")
    .addEventListener("scrollend", ({ target, currentTarget }) => {
      const post = document.querySelector("[data-post]:not([aria-hidden=true] *)");
      if (target !== currentTarget || !post?.querySelector("[aria-label=Pause]")) return;
      const rested = performance.now();
      const look = () => {
        const time = performance.now() - rested;
        if (time < 1000 && !(post.querySelector("video")?.readyState >= 2)) requestAnimationFrame(look);
        else window.videoTimes.push(time);
      };
      look();
    });
}

async function benchSmoothness(context, address) {
  const { page } = await openFeed(context, address);
  // A megabyte that measures the connection, soon after the start and then every ten minutes.
  await page.waitForResponse("**/thirdParty/ping2");
  await wait(2000);
  const fingers = await fingersOn(page);
  await page.evaluate(timeVideos);
  const { late, longest } = await mainThread(page, async () => {
    for (let post = 0; post < 30; post++) await swipe(fingers);
  });
  const times = (await page.evaluate(() => window.videoTimes)).sort((a, b) => a - b);
  const [middle, last] = [times[times.length >> 1], times.at(-1)].map((time) => time?.toFixed(0));
  console.log(`rest to a video's picture     ${middle} ms, at most ${last} ms (${times.length} videos)`);
  console.log(`tasks over 16 ms in 10 swipes ${Math.round(late / 3)}, the longest ${longest} ms`);
  await page.close();
}

/** Goes through the feed and back again until the user has seen so many posts. */
async function benchMemory(context, address) {
  const { page, session } = await openFeed(context, address);
  await page.emulateMedia({ reducedMotion: "reduce" });
  let seen = 1;
  let most = 0;
  let key = "ArrowDown";
  const watched = () =>
    page.evaluate(
      () => document.querySelector("section[aria-label=Posts] > div > :not([aria-hidden=true])")?.style.top,
    );
  const measureAfter = async (posts) => {
    while (seen < posts) {
      const before = await watched();
      await page.keyboard.press(key);
      await wait(120);
      most = Math.max(most, await page.evaluate(() => window.players().loaded));
      if ((await watched()) === before) key = key === "ArrowDown" ? "ArrowUp" : "ArrowDown";
      else seen++;
    }
    await wait(1000);
    await session.send("HeapProfiler.collectGarbage");
    const { usedSize } = await session.send("Runtime.getHeapUsage");
    const { nodes } = await session.send("Memory.getDOMCounters");
    return `${(usedSize / 2 ** 20).toFixed(1)} MiB, ${nodes} nodes`;
  };
  console.log(`memory after 30 posts         ${await measureAfter(30)}`);
  console.log(`memory after 300 posts        ${await measureAfter(300)}`);
  const { playing } = await page.evaluate(() => window.players());
  console.log(`players meanwhile             ${most} at most; ${playing} playing at the end`);
  await page.close();
}

/** How the feed follows the thumb, and what it costs to watch it for long. */
export async function benchSwipe(context, address) {
  await benchSmoothness(context, address);
  await benchMemory(context, address);
}
