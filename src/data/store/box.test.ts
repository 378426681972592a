/*
 * Makes IndexedDB refuse a write and checks that the box still reads the new value from memory,
 * then stores it along with the next change. The box is closed and opened again before the last
 * check, so those values come from storage.
 */
import { afterEach, expect, test, vi } from "vitest";
import { text } from "../record";
import { Box, entry } from "./box";

const name = entry("name", text);
const other = entry("other", text);

afterEach(() => {
  vi.restoreAllMocks();
});

test("what storage refuses stays true for the app, and is stored with the next change", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const box = await Box.open("refused");
  box.put(name, "stored");
  await box.flush();

  const refusal = new DOMException("Full", "QuotaExceededError");
  const put = vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw refusal;
  });
  box.put(name, "second");
  await expect(box.flush()).rejects.toBe(refusal);
  expect(box.get(name)).toBe("second");

  put.mockRestore();
  // Any change schedules a write, and the refused one goes with it.
  box.put(other, "later");
  await box.close();
  const again = await Box.open("refused");
  expect([again.get(name), again.get(other)]).toEqual(["second", "later"]);
});
