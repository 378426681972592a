import { beforeEach, expect, test, vi } from "vitest";
import { pictureFromCache } from "./picture-cache";

/** As much of the browser's cache as is asked for; the oldest entry comes first there too. */
const kept = new Map<string, Response>();
const cache = {
  match: async (url: string) => kept.get(url)?.clone(),
  put: async (url: string, answer: Response) => void kept.set(url, answer),
  keys: async () => [...kept.keys()],
  delete: async (url: string) => kept.delete(url),
};

const answers = vi.fn(async () => new Response("picture"));
const get = async (url: string) => {
  const works: Promise<unknown>[] = [];
  const answer = await pictureFromCache(new Request(url), (work) => works.push(work));
  await Promise.all(works);
  return answer;
};

beforeEach(() => {
  kept.clear();
  answers.mockClear();
  vi.stubGlobal("caches", { open: async () => cache });
  vi.stubGlobal("fetch", answers);
});

test("a picture is fetched once and then comes from the device; a refusal isn't kept", async () => {
  answers.mockResolvedValueOnce(new Response("no", { status: 404 }));
  expect((await get("https://media.test/1.jpg")).status).toBe(404);
  for (let time = 0; time < 3; time++) {
    expect(await (await get("https://media.test/1.jpg")).text()).toBe("picture");
  }
  expect(answers).toHaveBeenCalledTimes(2);
});

test("only the newest thousand stay, tidied once an hour", async () => {
  vi.useFakeTimers({ now: Date.now() + 7_200_000, toFake: ["Date"] });
  for (let place = 0; place < 1010; place++) kept.set(`https://media.test/old/${place}`, new Response());
  await get("https://media.test/new/1");
  expect(kept.size).toBe(1000);
  expect([...kept.keys()].at(0)).toBe("https://media.test/old/11");
  await get("https://media.test/new/2");
  expect(kept.size).toBe(1001);
  vi.advanceTimersByTime(3_600_000);
  await get("https://media.test/new/3");
  expect(kept.size).toBe(1000);
  vi.useRealTimers();
});
