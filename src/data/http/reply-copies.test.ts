import { beforeAll, expect, test } from "vitest";
import { refused, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { language } from "~/core/translations";
import { connectToSampleNetwork } from "../../../tests/network";
import { record, text } from "../record";
import { startSession } from "../session/session";
import { replyCopy } from "./reply-copies";
import { request } from "./request";

let answer: Response;

beforeAll(async () => {
  connectToSampleNetwork(() => answer);
  await startSession();
});

test("the newest reply that could be read is kept, and spares a request", async () => {
  const copy = replyCopy("names", record({ name: text.required() }));
  const ask = () => request({ url: api`x`, read: copy.keep });
  expect(await copy.get()).toBeNull();
  for (const name of ["first", "second"]) {
    answer = Response.json({ name });
    expect(await ask()).toEqual(succeeded({ name }));
  }
  answer = Response.json({ error: "busy" });
  expect(await ask()).toEqual(refused(200));
  answer = Response.json({ name: "refused" }, { status: 404 });
  expect(await ask()).toEqual(refused(404));
  expect(await copy.get()).toEqual({ name: "second" });
  expect(await copy.load(api`x`)).toEqual(succeeded({ name: "second" }));
});

test("a copy that lasts a while is asked for anew in another language", async () => {
  const lasts = { since: "words since", milliseconds: 60_000 };
  const copy = replyCopy("words", record({ name: text.required() }), lasts);
  for (const name of ["heart", "قلب"]) {
    answer = Response.json({ name });
    expect(await copy.load(api`x`)).toEqual(succeeded({ name }));
    expect(await copy.load(api`x`)).toEqual(succeeded({ name }));
    language.set("fa");
  }
});
