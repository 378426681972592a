/** So many times longer takes a cheap phone. */
const slowdown = 4;

/** React works on until its slice of time is over. On a phone less fits into one: within a task the clock runs faster. */
function hurryClock(slowdown) {
  const now = () => Performance.prototype.now.call(performance);
  let began = null;
  performance.now = () => {
    if (began === null) {
      began = now();
      queueMicrotask(() => {
        began = null;
      });
    }
    return began + (now() - began) * slowdown;
  };
}

/**
 * What the page's main thread has to do for some work, in milliseconds of a phone that is four times slower. This is
 * processor time: what else runs on the machine hardly counts. Don't slow the page down meanwhile, since the browser
 * does that with idle work, which would count, too. What the page marks by itself, such as a tap and its answer, may say
 * where to count.
 */
export async function mainThread(page, work, { from: start = "work starts", to: end = "work ends" } = {}) {
  const browser = page.context().browser();
  await browser.startTracing(page, { categories: ["toplevel", "blink.user_timing"] });
  await page.evaluate(hurryClock, slowdown);
  await page.evaluate(() => performance.mark("work starts"));
  await work();
  await page.evaluate(() => {
    performance.mark("work ends");
    delete performance.now;
  });
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  const [from, to] = [start, end].map((mark) => traceEvents.find(({ name }) => name === mark));
  // The last mark stands on the page's own main thread, also where the work has opened another page in it.
  const lengths = traceEvents
    .filter(({ name, pid, tid }) => /RunTask$/.test(name) && pid === to.pid && tid === to.tid)
    .filter(({ ts, dur = 0 }) => ts + dur > from.ts && ts < to.ts)
    .map(({ tdur = 0 }) => (tdur / 1000) * slowdown);
  const sumOf = (lengths) => Math.round(lengths.reduce((sum, length) => sum + length, 0));
  return {
    all: sumOf(lengths),
    longest: Math.round(Math.max(...lengths)),
    /** How many tasks cost a frame. */
    late: lengths.filter((length) => length > 16).length,
    /** For how long the page gave no answer, as browsers count it. */
    blocked: sumOf(lengths.filter((length) => length > 50).map((length) => length - 50)),
  };
}

/** What the page has to do from a tap until the frame that shows what `shown` selects. */
export async function workUntil(shown, target) {
  const page = target.page();
  const { x, y, width, height } = await target.boundingBox();
  await page.evaluate((shown) => {
    window.isShown = new Promise((resolve) => {
      const look = () => {
        if (!document.querySelector(shown)) return requestAnimationFrame(look);
        // The frame is drawn after this.
        setTimeout(() => resolve(performance.mark("answer")));
      };
      const begin = () => {
        performance.mark("tap");
        requestAnimationFrame(look);
      };
      addEventListener("click", begin, { capture: true, once: true });
    });
  }, shown);
  const tap = async () => {
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await page.evaluate(() => window.isShown);
  };
  const { all } = await mainThread(page, tap, { from: "tap", to: "answer" });
  return all;
}
