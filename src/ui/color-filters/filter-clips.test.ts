import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { colorFilters } from "~/data/creation/color-filters";
import { list, object } from "~/data/record";
import { box, startSession } from "~/data/session/session";
import { entry } from "~/data/store/box";
import { connectToSampleNetwork, loseRequest } from "../../../tests/network";
import { FilterClips } from "./filter-clips";

const asked: string[] = [];
let lost: RegExp | null = null;

/** What the browser keeps of files, as far as the app uses it. */
const kept = new Map<string, Response>();
const cache = {
  match: async (address: string) => kept.get(address)?.clone(),
  put: async (address: string, file: Response) => void kept.set(address, file),
  delete: async (address: string) => kept.delete(address),
};

beforeAll(async () => {
  vi.stubGlobal("caches", { open: async () => cache });
  connectToSampleNetwork(({ url }) => {
    asked.push(url);
    return lost?.test(url) ? loseRequest() : undefined;
  });
  await startSession();
});
beforeEach(() => {
  asked.length = 0;
  lost = null;
});

/** What a newly started app offers. */
async function offered() {
  const clips = new FilterClips();
  await clips.refresh();
  return { clips, names: () => clips.state.value.items.map(({ name }) => name) };
}

test("filters come page by page, are there without a connection, and outlast a failed renewal", async () => {
  const { clips, names } = await offered();
  const firstPage = names();
  while (clips.state.value.hasMore) await clips.loadMore();
  expect(names()).toEqual([...firstPage, "sepia", "leak", "frost", "night"]);
  expect(clips.state.value.items[2]).toMatchObject({
    name: "snow",
    file: { type: "image/gif" },
    seconds: 1.5,
  });

  lost = /./;
  asked.length = 0;
  expect((await offered()).names()).toEqual(names());
  expect(asked).toEqual([]);

  const clock = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 86_400_001);
  expect((await offered()).names()).toEqual(names());
  expect(asked).toHaveLength(1);
  lost = null;
  expect((await offered()).names()).toEqual(firstPage);

  // An app that has been open since then shows them as soon as somebody looks.
  clock.mockReturnValue(Date.now() + 86_400_001);
  clips.start();
  await vi.waitFor(() => expect(names()).toEqual(firstPage));
  clock.mockRestore();
});

test("a filter whose clip doesn't come is left out, and asked for again at the next start", async () => {
  kept.clear();
  lost = /dusk/;
  const { clips, names: others } = await offered();
  expect(others()).toHaveLength(7);
  clips.start();
  expect(clips.state.value.busy).toBeNull();
  lost = null;
  const { names } = await offered();
  expect(names()).toHaveLength(8);
  expect(names()).toContain("dusk");
});

test("what earlier builds kept is read: a list that only grew", () => {
  const key = entry(storageKey("dBKeysFilterData"), list(object), []);
  box().put(key, [{ warm: 2 }, { cold: 1 }, { warm: 3.5 }]);
  expect([...colorFilters.durations]).toEqual([
    ["warm", 3.5],
    ["cold", 1],
  ]);
});
