import { expect, test } from "vitest";
import { createApp } from "./app";

test("behind a proxy that speaks HTTPS, replies name HTTPS addresses", async () => {
  const upstream = {
    base: "http://upstream",
    fetch: () => Response.json({ countryCode: "+98", links: [{ rel: "more", href: "http://upstream/x" }] }),
  };
  const answer = await createApp(upstream).request("http://tavlo.example/api/v1/routing", {
    headers: { "x-forwarded-proto": "https" },
  });
  expect(await answer.json()).toEqual({
    androidDomain: "https://tavlo.example",
    baseDomain: "https://tavlo.example",
    countryCode: "+98",
    links: [{ rel: "more", href: "https://tavlo.example/x" }],
  });
});
