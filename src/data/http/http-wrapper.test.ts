import { setImmediate } from "node:timers/promises";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { connectToSampleNetwork, tokenOf } from "../../../tests/network";
import { installAccount, startSession } from "../session";
import { HttpWrapper, type RequestOptions } from "./http-wrapper";
import { request } from "./request";
import { signedOut } from "./status";

type Answer = [status: number, body?: string];

let answers: Answer[] = [];
let sent: Request[] = [];

beforeEach(async () => {
  sent = [];
  connectToSampleNetwork((request) => {
    sent.push(request);
    const [status, body = ""] = answers.shift()!;
    return new Response(body, { status });
  });
  await startSession();
  await installAccount(tokenOf("sara"), "", () => {});
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
});

afterEach(() => {
  vi.useRealTimers();
});

const waiting = '{"status":"ok"}';

test.each<
  [
    method: "get" | "post" | "delete",
    answers: Answer[],
    options: RequestOptions,
    result: number | null,
    requests: number,
    seconds: number,
  ]
>([
  ["get", [[503], [200, "[]"]], {}, 200, 2, 2],
  ["get", [[500], [500]], {}, null, 2, 5],
  ["get", [[404]], {}, 404, 1, 0],
  [
    "get",
    [
      [200, waiting],
      [200, "{}"],
    ],
    {},
    200,
    2,
    2,
  ],
  [
    "get",
    [
      [200, '{"status":"soon"}'],
      [200, '{"status":"soon"}'],
    ],
    {},
    200,
    2,
    0,
  ],
  ["get", [[500]], { attempts: 1 }, 500, 1, 0],
  ["delete", [[429], [200]], {}, 200, 2, 2],
  // What a POST did must not happen twice, and a refusal isn't a lost connection.
  ["post", [[500]], {}, 500, 1, 0],
  ["post", [[504]], {}, null, 1, 0],
  ["post", [[200, waiting]], {}, 200, 1, 0],
  ["post", [[503], [200]], {}, 200, 2, 2],
  ["post", [[429], [429]], {}, 429, 2, 2],
])("%s answered %j with %o gives %s", async (method, given, options, result, requests, seconds) => {
  answers = given;
  const start = Date.now();
  let ended = 0;
  const asking = HttpWrapper[method]("/api/v1/x", options).finally(() => {
    ended = Date.now();
  });
  while (!ended) {
    await setImmediate();
    await vi.advanceTimersByTimeAsync(50);
  }
  expect((await asking)?.status ?? null).toBe(result);
  expect(sent).toHaveLength(requests);
  expect(Math.floor((ended - start) / 1000)).toBe(seconds);
});

test("only the server of the API sees who asks", async () => {
  answers = [[200], [200]];
  await HttpWrapper.get("https://elsewhere.example/api/v1/x");
  await HttpWrapper.get("/api/v1/x");
  const [elsewhere, api] = sent.map(({ headers }) => [...headers.keys()]);
  expect(elsewhere).toEqual(["accept"]);
  expect(api).toEqual(expect.arrayContaining(["authorization", "x-puit"]));
  expect(await HttpWrapper.get("http://")).toBeNull();
});

test("a token that is refused to several requests signs out once", async () => {
  const told = vi.fn();
  signedOut.listen(told);
  answers = [[401], [401]];
  const ask = () => request({ url: "/api/v1/x", read: () => true });
  expect(await Promise.all([ask(), ask()])).toEqual([null, null]);
  expect(told).toHaveBeenCalledOnce();
});
