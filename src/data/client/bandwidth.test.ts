import { expect, test, vi } from "vitest";
import { connectToSampleNetwork, loseRequest } from "../../../tests/network";
import { requestTimeout } from "../http/send";
import type { LinkType } from "../links";
import { startSession } from "../session/session";
import { carriedLink, type MediaKind, measureBandWidth, setBandWidth } from "./bandwidth";

const links = { high: "/a/400000", medium: "/a/200000", low: "/a/100000" };

test.each<[bitsPerSecond: number, kind: MediaKind, wanted: LinkType, chosen: LinkType]>([
  [500_000, "video", "high", "medium"],
  [500_000, "video", "medium", "medium"],
  [640_000, "video", "high", "high"],
  [2_000_000, "gridImage", "high", "low"],
  [2_560_000, "gridImage", "medium", "medium"],
  [9_000_000, "singleImage", "original", "low"],
])("at %i bits a second a %s wanted as %s loads as %s", (bitsPerSecond, kind, wanted, chosen) => {
  setBandWidth(bitsPerSecond);
  expect(carriedLink(kind, wanted, links)).toBe(links[chosen as "low"]);
});

test.each([
  [1_000_000, 15],
  [2_500_000, 10],
  [3_000_000, 5],
])("at %i bits a second a request may take %i seconds", (bitsPerSecond, seconds) => {
  setBandWidth(bitsPerSecond);
  expect(requestTimeout.milliseconds).toBe(seconds * 1000);
});

/** The phone asks at 100.000 s and has the whole file at 104.000 s. */
test.each([
  ["the server's own time", { "x-sts": "101.5", "x-rts": "1000000" }, 8_388_608 / 2],
  ["a server whose clock is ahead", { "x-sts": "900", "x-rts": "0" }, 8_388_608 / 4],
  ["no times from the server", {}, 7],
])("the connection is measured by %s", async (_, headers, found) => {
  await startSession();
  setBandWidth(7);
  const clock = vi.spyOn(Date, "now").mockReturnValue(100_000);
  connectToSampleNetwork(() => {
    clock.mockReturnValue(104_000);
    return new Response("", { headers: headers as HeadersInit });
  });
  expect(await measureBandWidth()).toBe(found);
  clock.mockRestore();
});

test("a file that doesn't come in time tells that the line is slow", async () => {
  await startSession();
  setBandWidth(2_000_000);
  const clock = vi.spyOn(Date, "now").mockReturnValue(100_000);
  connectToSampleNetwork(() => {
    clock.mockReturnValue(110_000);
    return loseRequest();
  });
  expect(await measureBandWidth()).toBe(838_860.8);
  clock.mockRestore();
});

test("where something else has told that the line is slow, the file doesn't hold it up", async () => {
  await startSession();
  const slow = { transferSize: 10_000, responseStart: 500, responseEnd: 2500 } as PerformanceResourceTiming;
  vi.spyOn(performance, "getEntriesByType").mockReturnValueOnce([slow]);
  connectToSampleNetwork(() => expect.fail("It was asked for."));
  expect(await measureBandWidth()).toBe(40_000);
});
