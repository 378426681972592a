import { expect, test, vi } from "vitest";

test("each start of the app is a run of its own, and the phone knows its earlier ones", async () => {
  const kept = new Map<string, string>();
  const storage = (kept: Map<string, string>) => ({
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
  });
  vi.stubGlobal("localStorage", storage(kept));
  const start = () => {
    vi.stubGlobal("sessionStorage", storage(new Map()));
    vi.resetModules();
    return import("./device");
  };
  const [first, second] = [await start(), await start()];
  expect(second.deviceId).not.toBe(first.deviceId);
  const ids = [first.deviceId, second.deviceId, "another phone", null];
  expect(ids.map((id) => second.isThisDevice(id))).toEqual([true, true, false, false]);
});
