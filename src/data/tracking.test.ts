import { expect, test, vi } from "vitest";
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
  const view = (object: string) =>
    addToTrackingDB({ action: "POST_VIEW", env: "WALL", object, type: "FEED" });
  view("1");
  await vi.waitFor(() => expect(batches).toHaveLength(1));
  // Until the first batch has been answered, no other one leaves.
  await new Promise((resolve) => setTimeout(resolve, 100));
  for (const object of ["2", "3", "3", "4", "5", "6", "7"]) view(object);
  await vi.waitFor(() => expect(batches).toHaveLength(2));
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
