import { expect, test } from "vitest";
import { connectToSampleNetwork } from "../../tests/network";
import { startSession } from "./session";
import { addToTrackingDB } from "./tracking";

test("views are reported once each, the first at once and then in growing batches", async () => {
  const batches: { object: string }[][] = [];
  connectToSampleNetwork(async (request) => {
    batches.push((await request.json()).data);
    return new Response("{}");
  });
  await startSession();
  for (const object of ["1", "2", "3", "3", "4", "5", "6", "7"]) {
    addToTrackingDB({ action: "POST_VIEW", env: "WALL", object, type: "FEED" });
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
  expect(batches.map((batch) => batch.map(({ object }) => object))).toEqual([
    ["1"],
    ["2", "3", "4", "5", "6"],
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
