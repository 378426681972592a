import { expect, test } from "vitest";
import { createApp } from "./app";

const upstream = {
  base: "http://upstream",
  fetch: ({ url }: Request) =>
    url.endsWith("/routing")
      ? Response.json({ countryCode: "+98", links: [{ rel: "more", href: "http://upstream/x" }] })
      : Response.json({ message: "Not found." }, { status: 404 }),
};
// The page as it stands in the sources.
const app = createApp(upstream, ".");

test("behind a proxy that speaks HTTPS, replies name HTTPS addresses", async () => {
  const answer = await app.request("http://tavlo.example/api/v1/routing", {
    headers: { "x-forwarded-proto": "https" },
  });
  expect(await answer.json()).toEqual({
    androidDomain: "https://tavlo.example",
    baseDomain: "https://tavlo.example",
    countryCode: "+98",
    links: [{ rel: "more", href: "https://tavlo.example/x" }],
  });
});

test("an address that nobody knows leads a visitor into the app, and tells a program so", async () => {
  const visited = await app.request("/no/such/page", { headers: { accept: "text/html,*/*;q=0.8" } });
  expect([visited.status, await visited.text()]).toEqual([404, expect.stringContaining('id="root"')]);
  const asked = await app.request("/no/such/page", { headers: { accept: "application/json" } });
  expect([asked.status, await asked.json()]).toEqual([404, { message: "Not found." }]);
});
