import { type APIResponse, test as base, type Route } from "@playwright/test";

export { expect, type Page } from "@playwright/test";

let journeys = 0;

/** A journey has a sample network of its own: the server keeps one for each name under "localhost". */
export const test = base.extend({
  baseURL: async ({ baseURL }, use, { workerIndex }) =>
    use(baseURL!.replace("localhost", `t${workerIndex}-${++journeys}.localhost`)),
});

/** The server's answer to a request that a journey holds up. Unlike browsers, Node can't find names under "localhost". */
export function answerTo(route: Route): Promise<APIResponse> {
  const request = route.request();
  const url = new URL(request.url());
  const headers = { ...request.headers(), host: url.host };
  url.hostname = "localhost";
  return route.fetch({ url: url.href, headers });
}
