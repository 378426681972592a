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
 * does that with idle work, which would count, too.
 */
export async function mainThread(page, work) {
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
  const [from, to] = ["work starts", "work ends"].map((mark) =>
    traceEvents.find(({ name }) => name === mark),
  );
  // The last mark stands on the page's own main thread, also where the work has opened another page in it.
  const lengths = traceEvents
    .filter(({ name, pid, tid }) => /RunTask$/.test(name) && pid === to.pid && tid === to.tid)
    .filter(({ ts }) => ts > from.ts && ts < to.ts)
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

/** What the page has to do from a tap until a frame shows what `shown` selects. */
export async function workUntil(shown, target) {
  // Finding it takes long itself, and loads the tools for that into the page.
  const found = await target.elementHandle();
  await found.evaluate(() => {});
  const { all } = await mainThread(target.page(), () =>
    found.evaluate(
      (button, shown) =>
        new Promise((resolve) => {
          const look = () => {
            const isThere = document.querySelector(shown) !== null;
            requestAnimationFrame(isThere ? () => setTimeout(resolve) : look);
          };
          button.click();
          look();
        }),
      shown,
    ),
  );
  return all;
}
