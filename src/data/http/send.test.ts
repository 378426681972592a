import { setImmediate } from "node:timers/promises";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { refused } from "~/core/outcome";
import { connectToSampleNetwork, tokenOf } from "../../../tests/network";
import { installAccount, startSession } from "../session/session";
import { sessionRequest, signedOut } from "./request";
import { type Method, type RequestOptions, send } from "./send";

type Answer = [status: number, body?: string];

let answers: Answer[] = [];
let sent: Request[] = [];
let headers: Record<string, string> = {};

beforeEach(async () => {
  sent = [];
  headers = {};
  connectToSampleNetwork((request) => {
    sent.push(request);
    const [status, body = ""] = answers.shift()!;
    return new Response(body, { status, headers });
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
    method: Method,
    answers: Answer[],
    options: RequestOptions,
    result: number | null,
    requests: number,
    seconds: number,
  ]
>([
  ["GET", [[503], [200, "[]"]], {}, 200, 2, 2],
  ["GET", [[500], [500]], {}, 500, 2, 2],
  ["GET", [[502], [502]], {}, null, 2, 2],
  ["GET", [[404]], {}, 404, 1, 0],
  [
    "GET",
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
    "GET",
    [
      [200, '{"status":"soon"}'],
      [200, '{"status":"soon"}'],
    ],
    {},
    null,
    2,
    0,
  ],
  ["GET", [[500]], { attempts: 1 }, 500, 1, 0],
  ["DELETE", [[429], [200]], {}, 200, 2, 2],
  // What a POST did must not happen twice, and a refusal isn't a lost connection.
  ["POST", [[500]], {}, 500, 1, 0],
  ["POST", [[504]], {}, null, 1, 0],
  ["POST", [[200, waiting]], {}, null, 1, 0],
  ["POST", [[503], [200]], {}, 200, 2, 2],
  ["POST", [[429], [429]], {}, 429, 2, 2],
])("%s answered %j with %o gives %s", async (method, given, options, result, requests, seconds) => {
  answers = given;
  const start = Date.now();
  let ended = 0;
  const asking = send(method, "/api/v1/x", options).finally(() => {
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

test("a phone with a wrong clock signs once more, and then keeps to its attempts", async () => {
  const date = new Date(Date.now() + 86_400_000).toUTCString();
  answers = [[400], [429], [200]];
  headers = { date };
  const asking = send("POST", "/api/v1/x", { attempts: 1 });
  await vi.advanceTimersByTimeAsync(60_000);
  expect((await asking)?.status).toBe(429);
  expect(sent).toHaveLength(2);
});

test("only the server of the API sees who asks", async () => {
  answers = [[200], [200]];
  await send("GET", "https://elsewhere.example/api/v1/x");
  await send("GET", "/api/v1/x");
  const [elsewhere, api] = sent.map(({ headers }) => [...headers.keys()]);
  expect(elsewhere).toEqual(["accept"]);
  expect(api).toEqual(expect.arrayContaining(["authorization", "x-puit"]));
  expect(await send("GET", "http://")).toBeNull();
});

test("a token that is refused to several requests signs out once", async () => {
  const told = vi.fn();
  signedOut.listen(told);
  answers = [[401], [401]];
  const ask = () => sessionRequest({ url: "/api/v1/x" });
  expect(await Promise.all([ask(), ask()])).toMatchObject([refused(401), refused(401)]);
  expect(told).toHaveBeenCalledOnce();
});
