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
  const mainThreads = new Set(
    traceEvents
      .filter(({ name, args }) => name === "thread_name" && args.name === "CrRendererMain")
      .map(({ pid, tid }) => `${pid} ${tid}`),
  );
  const [from, to] = ["work starts", "work ends"].map(
    (mark) => traceEvents.find(({ name }) => name === mark).ts,
  );
  return traceEvents
    .filter(({ name, pid, tid }) => /RunTask$/.test(name) && mainThreads.has(`${pid} ${tid}`))
    .filter(({ ts }) => ts > from && ts < to)
    .map(({ tdur }) => (tdur ?? 0) / 1000)
    .sort((a, b) => b - a);
}
