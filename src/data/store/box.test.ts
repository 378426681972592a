import { afterEach, expect, test, vi } from "vitest";
import { text } from "../record";
import { Box, entry } from "./box";

const name = entry("name", text);

afterEach(() => {
  vi.restoreAllMocks();
});

test("where storage refuses, a box falls back to what is stored", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const box = await Box.open("refused");
  box.put(name, "stored");
  await box.flush();

  const refusal = new DOMException("Full", "QuotaExceededError");
  vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw refusal;
  });
  box.put(name, "second");
  const first = box.flush();
  await Promise.resolve();
  await Promise.resolve();
  box.put(name, "third");
  expect(box.get(name)).toBe("third");
  await expect(first).rejects.toBe(refusal);
  await expect(box.flush()).rejects.toBe(refusal);
  expect(box.get(name)).toBe("stored");
});
