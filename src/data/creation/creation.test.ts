import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { refused } from "~/core/outcome";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { session, startSession } from "../session/session";
import { cameraEffects } from "./camera-effects";
import { soundtracks } from "./soundtracks";
import { stickersFor } from "./stickers";
import { loadTemplates } from "./templates";

const stickers = stickersFor("post");
let asked = 0;
let status = 0;

beforeAll(async () => {
  connectToSampleNetwork(() => {
    asked++;
    return status ? new Response("{}", { status }) : undefined;
  });
  await startSession();
});
beforeEach(() => {
  status = 0;
});

test.each([
  ["stickers", 1, () => stickers.load(stickers.url!)],
  ["templates", 24, loadTemplates],
])("%s are asked for anew once they are more than %i hours old", async (_, hours, load) => {
  const start = Date.now();
  const clock = vi.spyOn(Date, "now").mockReturnValue(start);
  const first = await load();
  expect(first.ok).toBe(true);
  status = 400;
  clock.mockReturnValue(start + hours * 3_600_000);
  expect(await load()).toEqual(first);
  clock.mockReturnValue(start + hours * 3_600_000 + 1);
  expect(await load()).toEqual(refused(400));
  // It was ahead as they were kept, and has been put right since.
  clock.mockReturnValue(start - hours * 3_600_000 - 1);
  expect(await load()).toEqual(refused(400));
  clock.mockRestore();
});

test("camera effects that have come once are there without a connection", async () => {
  const loaded = await cameraEffects.loadCategories();
  const { categories } = loaded.ok ? loaded.value : { categories: [] };
  const { name, links } = categories[1]!;
  const page = await cameraEffects.loadPage(links[0]!.href!, name!);
  expect(page.ok && page.value.filters.length).toBeGreaterThan(0);
  asked = 0;
  expect(await cameraEffects.keptCategories()).toEqual(loaded.ok && loaded.value);
  expect(await cameraEffects.keptPage(name!)).toEqual(page.ok && page.value);
  expect(await cameraEffects.keptPage(categories[2]!.name!)).toBeNull();
  expect(asked).toBe(0);
});

test("sounds for a post are offered, and found by their name", async () => {
  const offered = await soundtracks.hottest();
  const [first] = offered.ok ? offered.value : [];
  expect(first).toMatchObject({
    soundUrl: expect.stringMatching(/\.m4a/),
    coverUrl: expect.stringMatching(/\.webp/),
  });
  expect(await soundtracks.named(first!.name!)).toMatchObject({ value: [first] });
  expect(await soundtracks.suggest(first!.name!)).toMatchObject({ value: [first!.name] });
  status = 400;
  expect(await soundtracks.hottest()).toEqual(refused(400));
});

test("refused suggestions don't sign the user out of a post in the making", async () => {
  await signIn(1);
  status = 403;
  expect(await soundtracks.suggest("sun")).toEqual(refused(403));
  expect(session().hasToken).toBe(true);
});
