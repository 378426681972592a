import { expect, test } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { database } from "~/platform/database";
import { tokenOf } from "../../../tests/network";
import { enterAccount } from "../account/enter-account";
import { LoginResponse } from "../account/login";
import { session, startSession } from "../session/session";
import { KeptDraft, keptDrafts } from "./kept-draft";

const fileCount = async () =>
  (await (await database()).getAll("uploads")).filter((stored) => stored instanceof Blob).length;

const signIn = (userName: string) => enterAccount(LoginResponse.fromJson({ jwtToken: tokenOf(userName) })!);
const offered = async () => (await KeptDraft.find("post")).read();

test("a draft comes back as it was, with files that are written once and go with what they were part of", async () => {
  await startSession();
  const file = new File(["long"], "long.mp4");
  const source = { file, shown: file };
  const draft = { items: [{ source }, { source, cover: new Blob(["cover"]) }], place: [1, 0] };
  const kept = new KeptDraft("post");
  await Promise.all([kept.keep(draft), kept.keep({ ...draft, title: "Two pieces" })]);
  expect(await fileCount()).toBe(2);

  const again = await KeptDraft.find("post");
  const found = (await again.read<typeof draft & { title: string }>())!;
  expect(found.title).toBe("Two pieces");
  const [first, second] = found.items;
  expect(first!.source).toBe(second!.source);
  expect(first!.source.shown).toBe(first!.source.file);
  expect(await first!.source.file.text()).toBe("long");

  await again.keep({ items: [first] });
  expect(await fileCount()).toBe(1);
  expect(await (await KeptDraft.find("story")).read()).toBeUndefined();
  await again.remove();
  expect([await again.read(), await fileCount()]).toEqual([undefined, 0]);
});

test("a story that was to take the place of a refused one waits behind the post that its author began", async () => {
  await startSession();
  const story = new KeptDraft("story");
  const post = new KeptDraft("post");
  await post.keep({ title: "A post" });
  await story.keep({ story: "A story" });
  expect(await offered()).toEqual({ title: "A post" });
  await post.remove();
  expect(await offered()).toEqual({ story: "A story" });
  const found = await KeptDraft.find("post");
  await found.remove();
  // The post that is begun instead isn't offered as a story.
  const next = found.anew("post");
  await next.keep({ title: "Another post" });
  expect(await (await KeptDraft.find("story")).read()).toBeUndefined();
  await next.remove();
});

test("a guest who signs in takes along what they were making, beside what the account has begun before", async () => {
  await startSession();
  await signIn("sara");
  await (await KeptDraft.find("post")).keep({ title: "By sara" });

  // The server ends her session.
  session().deleteTokens();
  expect(await offered()).toBeUndefined();
  const begun = await KeptDraft.find("post");
  await begun.keep({ title: "By a guest" });
  await signIn("sara");
  // The flow is still open.
  await begun.keep({ title: "By a guest who has signed in" });
  expect(await offered()).toEqual({ title: "By a guest who has signed in" });
  await (await KeptDraft.find("post")).remove();
  expect(await offered()).toEqual({ title: "By sara" });

  session().deleteTokens();
  expect(await offered()).toBeUndefined();
  await signIn("omid");
  await startSession();
  expect([session().userName, await offered()]).toEqual(["omid", undefined]);
});

test("a draft that an early build has kept is gone on with", async () => {
  const { name } = session().box;
  const db = await database();
  await db.put("uploads", { items: [{ keptFile: "a" }] }, ["duet draft", name]);
  await db.put("uploads", new Blob(["film"]), ["duet draft", name, "a"]);
  const found = await (await KeptDraft.find("duet")).read<{ items: Blob[] }>();
  expect(await found!.items[0]!.text()).toBe("film");
});

test("what a guest had begun in an early build stays with the account that uses this one first", async () => {
  await signIn("mahsa");
  await (await database()).put("uploads", { title: "Early" }, ["draft", storageKey("dbName")]);
  expect(await offered()).toEqual({ title: "Early" });
  await keptDrafts.settle();
  session().deleteTokens();
  await signIn("emma");
  await startSession();
  expect([session().userName, await offered()]).toEqual(["emma", undefined]);
});
