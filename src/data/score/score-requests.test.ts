import { beforeAll, expect, test } from "vitest";
import { PagedList } from "~/core/paged-list";
import { connectToSampleNetwork, signIn } from "../../../tests/network";
import { startSession } from "../account/session";
import { wheelCopy } from "./score";
import { score } from "./score-requests";

beforeAll(async () => {
  connectToSampleNetwork();
  await startSession();
  await signIn(1);
});

test("the wheel turns once, then tells until when it rests", async () => {
  expect(await score.loadWheel()).toMatchObject({ value: { wheelData: { status: "AVAILABLE" } } });
  expect(await wheelCopy.get()).toMatchObject({ wheelData: { status: "AVAILABLE" } });
  const first = await score.turnWheel();
  expect(first).toMatchObject({ value: { isTurned: true } });
  const lastTurn = first.ok && first.value.lastTurn;
  expect(await score.turnWheel()).toEqual({ ok: true, value: { isTurned: false, lastTurn } });
});

test("this week's leaders are others than those of all time, and the user's score is among them", async () => {
  const [week, all] = await Promise.all(
    [false, true].map(async (ofAllTime) => {
      const list = new PagedList(score.leaders(ofAllTime));
      await list.refresh();
      return list.state.value.items;
    }),
  );
  const own = await score.load();
  expect(week!.find(({ pageId }) => pageId === "sara")?.score).toBe(own.ok && own.value.score);
  expect(all).not.toEqual(week);
  expect(all).toEqual(all!.toSorted((one, other) => other.scoreTotal! - one.scoreTotal!));
});
