/**
 * How long each task of the page's main thread took during some work, the longest first, in milliseconds. This is
 * processor time, so that other programs on the machine don't count. A task over 16 ms costs a frame.
 */
export async function mainThreadTasks(page, work) {
  const browser = page.context().browser();
  await browser.startTracing(page, { categories: ["toplevel", "blink.user_timing"] });
  await page.evaluate(() => performance.mark("work starts"));
  await work();
  await page.evaluate(() => performance.mark("work ends"));
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  // Marks stand on the page's own main thread.
  const [from, to] = ["work starts", "work ends"].map((mark) =>
    traceEvents.find(({ name }) => name === mark),
  );
  return traceEvents
    .filter(({ name, pid, tid }) => /RunTask$/.test(name) && pid === from.pid && tid === from.tid)
    .filter(({ ts }) => ts > from.ts && ts < to.ts)
    .map(({ tdur }) => (tdur ?? 0) / 1000)
    .sort((a, b) => b - a);
}
