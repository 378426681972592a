import { expect, test } from "vitest";
import { score } from "~/data/score/score-requests";
import { startSession } from "~/data/session/session";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { LuckyWheel } from "./lucky-wheel";

test("a turn counts whose answer comes after the wheel was closed", async () => {
  connectToSampleNetwork();
  await startSession();
  await signIn(1);
  const before = await score.load();
  const wheel = new LuckyWheel();
  wheel.start();
  expect(await wheel.won()).toBe(0);
  void wheel.turn();
  wheel.close();
  const won = await wheel.won();
  expect(won).toBeGreaterThan(0);
  const after = await score.load();
  expect(after.ok && before.ok && after.value.score! - before.value.score!).toBe(won);
  // The server counts the same.
  expect(await score.load(after.ok ? after.value : null)).toEqual(after);
});
