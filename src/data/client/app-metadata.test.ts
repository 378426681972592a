import { beforeEach, expect, test, vi } from "vitest";
import { connectToSampleNetwork } from "../../../tests/network";
import { keptAppMetadata } from "../account/account-values";
import { box, startSession } from "../session/session";
import { clientMetadata, refreshClientMetadata } from "./app-metadata";
import { builtInMetadata } from "./built-in-metadata";

const minute = 60_000;
const titles = () => clientMetadata.value.fab[0]!.tiles.map(({ title }) => title);

beforeEach(startSession);

test.each([
  ["23 hours and 59 minutes ago", 0, 1439 * minute],
  ["24 hours ago", 1, 1440 * minute],
  ["by a clock that was ahead", 0, -90 * minute],
])("what was kept %s leads to %i questions", async (_, asked, age) => {
  const requests = vi.fn();
  connectToSampleNetwork(requests);
  box().put(keptAppMetadata, { storedAt: new Date(Date.now() - age), clientMetadata: builtInMetadata });
  await refreshClientMetadata();
  expect(requests).toHaveBeenCalledTimes(asked);
  expect(titles()).toContain("Leader Board");
});

test("without an answer the next start asks again", async () => {
  box().delete(keptAppMetadata);
  connectToSampleNetwork(() => new Response("{}", { status: 404 }));
  await refreshClientMetadata();
  expect(titles()).toEqual([...new Set(titles())]);
  expect(clientMetadata.value.culturalLabels).toEqual([]);
  expect(box().has(keptAppMetadata)).toBe(false);
});
