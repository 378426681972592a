import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { noAnswer, type Outcome, succeeded } from "~/core/outcome";
import { PagedList } from "~/core/paged-list";
import { connectToSampleNetwork, loseAnswer, loseRequest, type Pass, signIn } from "../../../tests/network";
import { serverClock } from "../http/server-clock";
import { box, startSession } from "../session/session";
import { storedScore, type WheelResponse, wheelCopy } from "./score";
import { score } from "./score-requests";

const day = 86_400_000;
let asked: string[] = [];
/** How the next turn of the wheel fares. */
let fate: ((pass: Pass) => Promise<Response>) | null = null;

beforeAll(async () => {
  connectToSampleNetwork(({ url }, pass) => {
    const path = url.split("/score/")[1];
    if (path) asked.push(path);
    if (path !== "turn_wheel") return;
    const answer = fate?.(pass);
    fate = null;
    return answer;
  });
  await startSession();
});

beforeEach(() => {
  asked = [];
});

const answerOf = <Value>(outcome: Outcome<Value>): Value => {
  if (!outcome.ok) throw new Error("There is no answer.");
  return outcome.value;
};

test("the wheel turns once, then tells until when it rests; only one that can be turned is kept", async () => {
  await signIn(1);
  expect(answerOf(await score.loadWheel())).toMatchObject({ wheelData: { status: "AVAILABLE" } });
  const first = answerOf(await score.turnWheel());
  expect(first.isTurned).toBe(true);
  expect(score.wheelRestsUntil() - Date.now()).toBeCloseTo(day, -4);
  expect(await score.turnWheel()).toEqual(succeeded({ isTurned: false, lastTurn: first.lastTurn }));
  expect(answerOf<WheelResponse>(await score.loadWheel())).toMatchObject({
    wheelData: { status: "UNAVAILABLE" },
    lastTurn: first.lastTurn,
  });
  await vi.waitFor(async () =>
    expect(await wheelCopy.get()).toMatchObject({ wheelData: { status: "AVAILABLE" } }),
  );
});

test("a turn with a wrong date lets the wheel rest no longer than others", async () => {
  await signIn(3);
  vi.useFakeTimers({ toFake: ["Date"] });
  const now = Date.now();
  const setClock = (time: number) => {
    vi.setSystemTime(time);
    serverClock.learn(new Date(now).toUTCString(), time);
  };
  const wrong = now + 300 * day;
  setClock(wrong);
  fate = async (pass) => {
    vi.setSystemTime(now);
    const answer = await pass();
    vi.setSystemTime(wrong);
    return answer;
  };
  expect(answerOf(await score.turnWheel()).isTurned).toBe(true);
  setClock(now);
  expect(score.wheelRestsUntil() - now).toBeCloseTo(day, -4);
  vi.useRealTimers();
});

test("a turn whose answer was lost is asked for, at once or later, and never sent again for that", async () => {
  await signIn(2);
  fate = loseRequest;
  expect(await score.turnWheel()).toEqual(noAnswer);
  fate = loseAnswer;
  const found = answerOf(await score.turnWheel());
  expect(found).toMatchObject({ isTurned: true, lastTurn: { result: expect.any(Number) } });
  expect(asked).toEqual(["turn_wheel", "wheel", "turn_wheel", "wheel"]);
  expect(await score.findTurn()).toEqual(succeeded(null));
  expect(answerOf(await score.turnWheel()).isTurned).toBe(false);

  await signIn(3);
  const { loadWheel } = score;
  // The line stays dead after the turn.
  score.loadWheel = async () => noAnswer;
  fate = loseAnswer;
  expect(await score.turnWheel()).toEqual(noAnswer);
  score.loadWheel = loadWheel;
  expect(answerOf(await score.turnWheel()).isTurned).toBe(true);
});

test("this week's leaders are others than those of all time, and the user's score is among them", async () => {
  await signIn(1);
  const open = async (ofAllTime: boolean) => {
    const list = new PagedList(score.leaders(ofAllTime));
    await list.refresh();
    return list;
  };
  const [week, all] = await Promise.all([open(false), open(true)]);
  const { items } = week.state.value;
  const own = answerOf(await score.load());
  expect(items.find(({ pageId }) => pageId === "sara")?.score).toBe(own.score);
  const best = all.state.value.items;
  expect(best).not.toEqual(items);
  expect(best).toEqual(best.toSorted((one, other) => other.scoreTotal! - one.scoreTotal!));

  // For a minute nothing is asked again, and the next page is still the second.
  asked = [];
  const again = await open(false);
  expect(again.state.value.items).toEqual(items);
  expect(answerOf(await score.load())).toEqual(own);
  expect(asked).toEqual([]);
  await again.loadMore();
  expect(again.state.value.items.slice(0, items.length)).toEqual(items);
  expect(again.state.value.items.length).toBeGreaterThan(items.length);
  box().update(storedScore, (kept) => ({ ...kept!, storedAt: new Date(Date.now() - 60_000) }));
  await score.load();
  expect(asked.at(-1)).toBe("user_rewards");
});
