import { beforeAll, expect, test } from "vitest";
import { refused } from "~/core/outcome";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { box, startSession } from "../session/session";
import { registeredInviteCode } from "./account-values";
import { invitations } from "./invitations";

let answer: Response | undefined;

beforeAll(async () => {
  connectToSampleNetwork(() => answer);
  await startSession();
  await signIn(2);
});

test("the server that has no code yet is asked again", async () => {
  answer = Response.json({ inviteCode: "" });
  expect(await invitations.ownCode()).toEqual(refused(200));
  answer = undefined;
  expect(await invitations.ownCode()).toMatchObject({ ok: true });
});

test("the first valid invitation counts, and stays", async () => {
  const own = await invitations.ownCode();
  const code = own.ok ? own.value : "";
  await signIn(1);
  expect(await invitations.register("nobody's")).toEqual(refused(420));
  expect(box().get(registeredInviteCode)).toBe("");
  expect(await invitations.register(code.toLowerCase())).toMatchObject({ value: { isNew: true } });
  expect(await invitations.register("another")).toMatchObject({ value: { isNew: false } });
  expect(box().get(registeredInviteCode)).toBe(code);
});
