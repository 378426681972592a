import { expect, test } from "vitest";
import { done, refused } from "~/core/outcome";
import { connectToSampleNetwork } from "../../../tests/network";
import { startSession } from "../session/session";
import { request } from "./request";

test("a phone whose clock is wrong is served all the same, with all that it asks for at its start", async () => {
  let phoneIsBehind = 600_000;
  connectToSampleNetwork((request) => {
    const now = Date.now() + phoneIsBehind;
    const isFresh = Math.abs(Number(request.headers.get("x-timestamp")) - now) < 300_000;
    const isThere = !request.url.endsWith("nowhere");
    const headers = { date: new Date(now).toUTCString() };
    return new Response("{}", { status: isFresh && isThere ? 200 : 400, headers });
  });
  await startSession();
  const ask = (url: string) => request({ method: "POST", url });
  const start = ["/api/v1/auth", "/api/v1/me/feed", "/api/v1/nowhere"];
  expect(await Promise.all(start.map(ask))).toEqual([done, done, refused(400)]);

  // The user sets the clock while the app runs.
  phoneIsBehind = -7_200_000;
  expect(await ask("/api/v1/auth")).toEqual(done);
});
