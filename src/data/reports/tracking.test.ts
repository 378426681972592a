import { setTimeout as wait } from "node:timers/promises";
import { expect, test, vi } from "vitest";
import { connectToSampleNetwork } from "../../../tests/network";
import { startSession } from "../session/session";
import { track } from "./tracking";

test("views are reported once each, in growing batches; one that is due before the last is answered is lost", async () => {
  const batches: { object: string }[][] = [];
  let answer = () => {};
  connectToSampleNetwork(async (request) => {
    batches.push((await request.json()).data);
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return new Response("{}");
  });
  await startSession();
  const views = (first: number, last: number) => {
    for (let object = first; object <= last; object++) {
      for (const _ of ["once", "again"])
        track({ action: "POST_VIEW", seenIn: { list: "FEED" }, object: String(object), type: "FEED" });
    }
  };
  const isSent = async (count: number) => {
    await vi.waitFor(() => expect(batches).toHaveLength(count));
    answer();
    await wait(50);
  };
  views(1, 1);
  await isSent(1);
  views(2, 6);
  views(7, 16);
  await isSent(2);
  views(17, 37);
  await isSent(3);
  expect(batches.map((batch) => batch.map(({ object }) => Number(object)))).toEqual([
    [1],
    [2, 3, 4, 5, 6],
    Array.from({ length: 20 }, (_, index) => 17 + index),
  ]);
  expect(batches[0]).toEqual([
    {
      action: "POST_VIEW",
      env: "WALL",
      envObject: null,
      object: "1",
      objectMeta: null,
      timestamp: expect.any(Number),
      type: "VIEW",
    },
  ]);
});
