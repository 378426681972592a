/** So long takes a cheap phone for the piece of work below. */
const phoneMs = 12;
const pieces = 200;

/** A piece of the app's kind of work, again and again: rows are made, placed and measured. */
async function workInPieces(pieces) {
  const list = document.body.appendChild(document.createElement("div"));
  performance.mark("work starts");
  for (let piece = 0; piece < pieces; piece++) {
    await new Promise((resolve) => setTimeout(resolve));
    for (let row = 0; row < 40; row++) {
      const cells = ["Name", "Message", "Time"].map((text) => {
        const cell = document.createElement("span");
        cell.textContent = `${text} ${piece} ${row}`;
        return cell;
      });
      const line = document.createElement("div");
      line.style.cssText = "display: flex; gap: 8px; padding: 8px";
      line.append(...cells);
      list.append(line);
    }
    list.getBoundingClientRect();
    list.replaceChildren();
  }
  performance.mark("work ends");
}

/** So many times longer takes a cheap phone than this machine does just now. */
export let slowdown;

/** Finds out how fast the machine is, so that the same build has about the same figures on each. */
export async function measureMachine(browser) {
  const page = await browser.newPage();
  const lengths = await taskLengths(page, () => page.evaluate(workInPieces, pieces));
  await page.close();
  // Between the pieces lie small tasks of the browser itself.
  const ofPieces = lengths.sort((a, b) => b - a).slice(0, pieces);
  slowdown = phoneMs / ofPieces[pieces >> 1];
}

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

/** How long the processor worked on each task of the page's main thread between two marks, in milliseconds. */
async function taskLengths(page, work, from = "work starts", to = "work ends") {
  const browser = page.context().browser();
  await browser.startTracing(page, { categories: ["toplevel", "blink.user_timing"] });
  await work();
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  const [start, end] = [from, to].map((mark) => traceEvents.find(({ name }) => name === mark));
  // The last mark stands on the page's own main thread, also where the work has opened another page in it.
  return traceEvents
    .filter(({ name, pid, tid }) => /RunTask$/.test(name) && pid === end.pid && tid === end.tid)
    .filter(({ ts, dur = 0 }) => ts + dur > start.ts && ts < end.ts)
    .map(({ tdur = 0 }) => tdur / 1000);
}

/**
 * What the page's main thread has to do for some work, in milliseconds of a cheap phone. This is processor time: what
 * else runs on the machine hardly counts. Don't slow the page down meanwhile, since the browser does that with idle work,
 * which would count, too. What the page marks by itself, such as a tap and its answer, may say where to count.
 */
export async function mainThread(page, work, { from, to } = {}) {
  const markedWork = async () => {
    await page.evaluate(hurryClock, slowdown);
    await page.evaluate(() => performance.mark("work starts"));
    await work();
    await page.evaluate(() => {
      performance.mark("work ends");
      delete performance.now;
    });
  };
  const lengths = (await taskLengths(page, markedWork, from, to)).map((length) => length * slowdown);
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
