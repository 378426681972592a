import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startSession } from "~/data/session/session";
import { connectToSampleNetwork } from "../../../tests/network";
import { UserName } from "./user-name";

/** What the server says to each name that it is asked about; it never answers for others. */
let answers: Record<string, number> = {};
let asked: string[];
let userName: UserName;

beforeAll(async () => {
  connectToSampleNetwork(({ url }) => {
    const name = url.split("/").at(-1)!;
    asked.push(name);
    const status = answers[name];
    if (!status) throw new TypeError("Failed to fetch");
    return new Response('{"result":["sara_1"]}', { status });
  });
  await startSession();
});

beforeEach(() => {
  vi.useFakeTimers();
  answers = {};
  asked = [];
  userName = new UserName();
});
afterEach(() => {
  vi.useRealTimers();
});

const settle = () => vi.advanceTimersByTimeAsync(5000);

test.each([
  ["", "Required"],
  ["_abc", "A username starts with a letter or digit: a–z, 0–9."],
  ["ab", "A username has at least 3 characters."],
  ["abcdefghijklmnop", "A username has at most 15 characters."],
  ["a..b", "Use only a–z, 0–9, _ and single dots."],
  ["ab-c", "Use only a–z, 0–9, _ and single dots."],
  ["abc d", "Use only a–z, 0–9, _ and single dots."],
])('the user name "%s" isn\'t sent: %s', async (name, problem) => {
  userName.enter(name);
  await settle();
  expect(userName.state.value.problem).toBe(problem);
  expect(asked).toEqual([]);
});

test.each([
  ["abcdefghijklmno", 200, null],
  ["1abc", 200, null],
  ["a.b.c", 200, null],
  ["Abc_1.", 200, null],
  ["taken", 409, "This username is taken."],
  ["busy", 500, "Something went wrong. Please try again."],
  ["lost", 0, "Check your internet connection and try again."],
])("the user name %s answered with %i", async (name, status, problem) => {
  answers[name] = status;
  userName.enter(name);
  await settle();
  expect(userName.state.value).toMatchObject({ problem, isFree: problem === null });
});

test("only the name that typing comes to is asked about, and a late answer doesn't count for another", async () => {
  answers = { sara: 409, sara7: 200 };
  for (const name of ["sar", "sara"]) userName.enter(name);
  vi.advanceTimersByTime(250);
  userName.enter("sara7");
  await settle();
  expect(asked).toEqual(["sara", "sara7"]);
  expect(userName.state.value).toMatchObject({ problem: null, isFree: true });
});

test("a suggested name counts as free until somebody has taken it", async () => {
  answers.suggest = 200;
  await userName.suggest("Sara");
  expect(userName.state.value.suggestions).toEqual(["sara_1"]);
  userName.pick("sara_1");
  expect(userName.state.value).toMatchObject({ name: "sara_1", isFree: true });
  userName.refuse();
  expect(userName.state.value).toMatchObject({ problem: "This username is taken.", isFree: false });
});
