import {
  type APIResponse,
  type BrowserContext,
  test as base,
  expect,
  type Page,
  type Route,
} from "@playwright/test";
import { noteToasts } from "./steps.mjs";

export { expect, type Page } from "@playwright/test";

let journeys = 0;

/** Tries the app in an older browser, all but its service worker: `LIKE="safari_ios 16.4" npm run test:journeys`. */
async function behaveLike(browser: string, context: BrowserContext): Promise<void> {
  // What browsers lack is a large file, which other runs can do without.
  const { withoutLackOf } = await import("./older-browser");
  const code = withoutLackOf(browser);
  await context.addInitScript(code);
  const answer = async (route: Route) => {
    const response = await answerTo(route);
    // One of these files is for the page, which has its code already.
    await route.fulfill({ response, body: `globalThis.document || ${code}${await response.text()}` });
  };
  // A page may be closed before it has its answer.
  await context.route("**/built/*-worker-*.js", (route) => answer(route).catch(() => {}));
}

/** Waits until the app has told something in passing, which is spent then. */
export const expectToast = (page: Page, words: string) =>
  page.waitForFunction((words) => {
    const { toasts } = globalThis as unknown as { toasts: string[] };
    const place = toasts.findIndex((toast) => toast.includes(words));
    return place >= 0 && toasts.splice(0, place + 1);
  }, words);

export const test = base.extend({
  /** A journey has a sample network of its own: the server keeps one for each name under "localhost". */
  baseURL: async ({ baseURL }, use, { workerIndex }) =>
    use(baseURL!.replace("localhost", `t${workerIndex}-${++journeys}.localhost`)),

  /**
   * For starts without a connection a phone keeps all of the app, which takes a third of a journey's time. So it does that
   * only in those that are about it.
   */
  // biome-ignore lint/correctness/noEmptyPattern: Playwright asks for a pattern.
  serviceWorkers: async ({}, use, { tags }) => use(tags.includes("@installed") ? "allow" : "block"),

  /** What the page's own content policy keeps from loading would be missing for users too. */
  context: async ({ context }, use) => {
    if (process.env.LIKE) await behaveLike(process.env.LIKE, context);
    const refused: string[] = [];
    context.on("console", (message) => {
      if (message.text().includes("Content Security Policy")) refused.push(message.text());
    });
    await noteToasts(context);
    await use(context);
    expect(refused).toEqual([]);
  },
});

/** What is read again and again until it stays: a list may still be scrolling. */
export async function atRest<Read>(read: () => Promise<Read>): Promise<Read> {
  const before = await read();
  await new Promise((resolve) => setTimeout(resolve, 200));
  const after = await read();
  return JSON.stringify(after) === JSON.stringify(before) ? after : atRest(read);
}

/** Each step of a post in the making is kept after a moment. Pages that are busy have a time of their own. */
export const untilKept = (page: Page) =>
  page.evaluate(() => new Promise<void>((resolve) => setTimeout(resolve, 1000)));

/** Goes back several times, each time once what has closed is gone. */
export async function goBack(page: Page, times: number): Promise<void> {
  const open = page.locator("[data-layer]:not([data-closing])");
  for (; times > 0; times--) {
    const left = (await open.count()) - 1;
    await page.goBack();
    await expect(open).toHaveCount(left);
    await expect(page.locator("[data-closing]")).toHaveCount(0);
  }
}

/** The server's answer to a request that a journey holds up. Unlike browsers, Node can't find names under "localhost". */
export function answerTo(route: Route): Promise<APIResponse> {
  const request = route.request();
  const url = new URL(request.url());
  const headers = { ...request.headers(), host: url.host };
  url.hostname = "localhost";
  return route.fetch({ url: url.href, headers });
}
