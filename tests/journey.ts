import { randomUUID } from "node:crypto";
import { type APIResponse, test as base, type Route } from "@playwright/test";

export { expect, type Page } from "@playwright/test";

/** A journey has a sample network of its own: the server keeps one for each name under "localhost". */
export const test = base.extend({
  baseURL: async ({ baseURL }, use) => use(baseURL!.replace("localhost", `${randomUUID()}.localhost`)),
});

/** The server's answer to a request that a journey holds up. Unlike browsers, Node can't find names under "localhost". */
export function answerTo(route: Route): Promise<APIResponse> {
  const request = route.request();
  const url = new URL(request.url());
  const headers = { ...request.headers(), host: url.host };
  url.hostname = "localhost";
  return route.fetch({ url: url.href, headers });
}
