import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { done, noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { connectToSampleNetwork, loseRequest, tokenOf } from "../../../tests/network";
import { record, text } from "../record";
import { installAccount, session, startSession } from "../session/session";
import { as, type Operation, request, sessionRequest, signedOut } from "./request";

let answer: () => Response | Promise<Response>;
let sent: Request[] = [];

beforeAll(async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  connectToSampleNetwork((request) => {
    sent.push(request);
    return answer();
  });
  await startSession();
});
beforeEach(async () => {
  sent = [];
  await installAccount(tokenOf("sara"), "", () => {});
});

const Name = record({ name: text.required() });
const sara = { name: "Sara" };
const replies =
  (status: number, body: unknown = {}) =>
  () =>
    new Response(typeof body === "string" ? body : JSON.stringify(body), { status });

test.each<[what: string, typeof answer, Partial<Operation<unknown>>, Outcome<unknown>]>([
  ["a reply", replies(200, sara), { read: as(Name) }, succeeded(sara)],
  ["a reply of another shape", replies(200, { name: 5 }), { read: as(Name) }, refused(200)],
  ["a reply that is no JSON", replies(200, "Sara"), { read: as(Name) }, refused(200)],
  ["a reply that nobody reads", replies(200, "OK"), {}, done],
  ["a page of somebody on the way", replies(200, "<html>"), {}, noAnswer],
  ["a refusal", replies(404, sara), { read: as(Name) }, refused(404)],
  ["a refusal that is as good as done", replies(404), { success: [200, 404] }, done],
  ["a success that isn't expected", replies(202, sara), { read: as(Name) }, refused(202)],
  ["a gateway without an answer", replies(504), { method: "POST" }, noAnswer],
  ["a lost connection", loseRequest, { read: as(Name) }, noAnswer],
])("%s", async (_, given, operation, outcome) => {
  answer = given;
  expect(await request({ url: api`x`, ...operation })).toEqual(outcome);
});

test("values go out as JSON, and files as a form", async () => {
  answer = replies(200);
  const form = new FormData();
  form.append("photo", new File(["a"], "گل.jpg"));
  await request({ method: "POST", url: api`x/${"a/b?"}`, body: { name: "سارا" } });
  await request({ method: "POST", url: api`x`, body: form });
  const [values, files] = sent;
  expect(new URL(values!.url).pathname).toBe("/api/v1/x/a%2Fb%3F");
  expect(await values!.json()).toEqual({ name: "سارا" });
  expect(values!.headers.get("content-type")).toBe("application/json");
  expect([...(await files!.formData())]).toEqual([["photo", expect.objectContaining({ name: "گل.jpg" })]]);
});

test("the session's cookie is kept and goes along from then on", async () => {
  answer = () => new Response("{}", { headers: { "x-app-set-cookie": "usrtr=abc; Path=/" } });
  for (let time = 0; time < 2; time++) await request({ url: api`x` });
  expect(sent.map(({ headers }) => headers.get("x-app-cookie"))).toEqual([null, "usrtr=abc"]);
});

test.each([
  [401, sessionRequest, "", true],
  [403, sessionRequest, "", true],
  [404, sessionRequest, "", false],
  [401, request, "", false],
  // Neither speaks of the session: another server, and one that a redirection has led to.
  [403, sessionRequest, "https://elsewhere.example", false],
  [403, sessionRequest, "redirected", false],
])("status %i to %o of %j signs out: %s", async (status, ask, server, signsOut) => {
  const told = vi.fn();
  const stop = signedOut.listen(told);
  answer = () => {
    const headers = { "x-app-set-cookie": `usrtr=${server}` };
    const given = new Response("", { status, headers });
    const url = server === "redirected" ? "https://elsewhere.example/x" : "";
    return Object.defineProperty(given, "url", { value: url });
  };
  const url = server.startsWith("https") ? `${server}/x` : api`x`;
  expect(await ask({ url })).toEqual({ ...refused(status), ...(signsOut && { isSaid: true }) });
  stop();
  expect(session().hasToken).toBe(!signsOut);
  expect(told).toHaveBeenCalledTimes(signsOut ? 1 : 0);
  await request({ url: api`x` });
  expect(sent.at(-1)!.headers.get("x-app-cookie")).not.toBe(`usrtr=${server}`);
});
