import { forceCloseDatabase } from "fake-indexeddb";
import { expect, test } from "vitest";
import { database, read, write } from "./database";

test("what the browser never answers ends when it closes the database, and the next is asked of a new one", async () => {
  const unanswered = write("boxes", () => [new Promise(() => {})]);
  forceCloseDatabase((await database()) as never);
  await expect(unanswered).rejects.toThrow("closed");
  await write("boxes", (stored) => [stored.put("later", "key")]);
  expect(await read("boxes", (stored) => stored.get("key"))).toBe("later");
});
