import { type APIResponse, test as base, expect, type Route } from "@playwright/test";

export { expect, type Page } from "@playwright/test";

let journeys = 0;

export const test = base.extend({
  /** A journey has a sample network of its own: the server keeps one for each name under "localhost". */
  baseURL: async ({ baseURL }, use, { workerIndex }) =>
    use(baseURL!.replace("localhost", `t${workerIndex}-${++journeys}.localhost`)),

  /** What the page's own content policy keeps from loading would be missing for users too. */
  context: async ({ context }, use) => {
    const refused: string[] = [];
    context.on("console", (message) => {
      if (message.text().includes("Content Security Policy")) refused.push(message.text());
    });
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

/** The server's answer to a request that a journey holds up. Unlike browsers, Node can't find names under "localhost". */
export function answerTo(route: Route): Promise<APIResponse> {
  const request = route.request();
  const url = new URL(request.url());
  const headers = { ...request.headers(), host: url.host };
  url.hostname = "localhost";
  return route.fetch({ url: url.href, headers });
}
