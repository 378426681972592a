import { expect, test } from "vitest";
import { database } from "~/platform/database";
import { startSession } from "../account/session";
import { KeptDraft } from "./kept-draft";

const fileCount = async () =>
  (await (await database()).getAll("uploads")).filter((stored) => stored instanceof Blob).length;

test("a draft comes back as it was, with files that are written once and go with what they were part of", async () => {
  await startSession();
  const file = new File(["long"], "long.mp4");
  const source = { file, shown: file };
  const draft = { items: [{ source }, { source, cover: new Blob(["cover"]) }], place: [1, 0] };
  const kept = new KeptDraft("post");
  await Promise.all([kept.keep(draft), kept.keep({ ...draft, title: "Two pieces" })]);
  expect(await fileCount()).toBe(2);

  const again = new KeptDraft("post");
  const found = (await again.read<typeof draft & { title: string }>())!;
  expect(found.title).toBe("Two pieces");
  const [first, second] = found.items;
  expect(first!.source).toBe(second!.source);
  expect(first!.source.shown).toBe(first!.source.file);
  expect(await first!.source.file.text()).toBe("long");

  await again.keep({ items: [first] });
  expect(await fileCount()).toBe(1);
  expect(await new KeptDraft("story").isThere()).toBe(false);
  await again.remove();
  expect([await again.isThere(), await fileCount()]).toEqual([false, 0]);
});
