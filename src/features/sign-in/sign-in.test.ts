import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { done, noAnswer, type Outcome, refused, succeeded } from "~/core/outcome";
import { storageKey } from "~/core/storage-keys";
import { isFirstOpening, isNewUser } from "~/data/account/account-values";
import { followedPages } from "~/data/account/interaction-sets";
import { listAccounts } from "~/data/session/accounts";
import { accountChanged, box, languageSetting, session, startSession } from "~/data/session/session";
import { setLanguage } from "~/data/settings/appearance";
import { connectToSampleNetwork, tokenOf } from "../../../tests/network";
import { SignIn } from "./sign-in";

type Answer = number | "lost" | Response | Promise<Response>;

/** Answers in place of the sample network, by the end of the address; "lost" never arrives. */
let answers: Record<string, Answer> = {};
let sent: Request;
let signIn: SignIn;

beforeAll(async () => {
  vi.stubEnv("SAMPLE_CODE", "12345");
  connectToSampleNetwork((request) => {
    sent = request.clone();
    const answer = answers[new URL(request.url).pathname.split("/auth")[1] ?? ""];
    if (answer === "lost") throw new TypeError("Failed to fetch");
    return typeof answer === "number" ? new Response("{}", { status: answer }) : answer;
  });
  await startSession();
});

beforeEach(() => {
  answers = {};
  signIn = new SignIn();
});

const known = "+989120000001";
const form = { username: "newcomer", title: "", age: 17, installationSource: "web" } as const;

type Act = () => Promise<Outcome<unknown>>;
const requestCode: Act = () => signIn.requestCode(known);
const checkCode: Act = () => signIn.checkCode("12345");
const register: Act = () => signIn.register(form);

test.each<[what: string, address: string, answer: Answer, act: Act, step: string, how: unknown]>([
  ["a wrong number", "", 400, requestCode, "number", refused(400)],
  ["no answer to the number", "", "lost", requestCode, "code", noAnswer],
  ["a wrong code", "/login-fetch-activities", 401, checkCode, "code", refused(401)],
  ["no answer to the code", "/login-fetch-activities", "lost", checkCode, "code", noAnswer],
  ["a number without an account", "/login-fetch-activities", 404, checkCode, "form", succeeded(false)],
  ["a sign-in without a token", "/login-fetch-activities", 200, checkCode, "code", refused(200)],
  [
    "a token that names nobody",
    "/login-fetch-activities",
    Response.json({ jwtToken: "a.b.c" }),
    checkCode,
    "code",
    refused(200),
  ],
  ["a taken name", "/register-with-form", 409, register, "form", refused(409)],
  ["a code that expired on the way", "/register-with-form", 404, register, "number", refused(404)],
])("%s", async (_, address, answer, act, step, how) => {
  await signIn.requestCode(known);
  answers[address] = answer;
  const acting = act();
  expect(signIn.state.value.isBusy).toBe(act !== requestCode);
  expect(await acting).toEqual(how);
  expect(signIn.state.value).toMatchObject({ step, isBusy: false });
  expect(session().hasToken).toBe(false);
});

test("another code can be asked for once the first was used or couldn't be sent", async () => {
  await signIn.requestCode(known);
  expect(signIn.state.value.codeRequestedAt).not.toBeNull();
  await signIn.checkCode("54321");
  expect(signIn.state.value.codeRequestedAt).toBeNull();
  answers[""] = "lost";
  await signIn.requestCode(known);
  expect(signIn.state.value.codeRequestedAt).toBeNull();
});

test.each<[what: string, address: string, late: Response, act: Act, how: unknown]>([
  ["the number", "", new Response("{}", { status: 400 }), requestCode, done],
  [
    "the code",
    "/login-fetch-activities",
    Response.json({ jwtToken: tokenOf("late") }),
    checkCode,
    succeeded(false),
  ],
])(
  "who goes back doesn't wait for the answer to %s, and it changes nothing",
  async (_, address, late, act, how) => {
    let answerLate = (_: Response) => {};
    answers[address] = new Promise((resolve) => {
      answerLate = resolve;
    });
    const acting = act();
    signIn.back();
    const left = signIn.state.value;
    expect(left).toMatchObject({ step: "number", isBusy: false });
    answerLate(late);
    expect(await acting).toEqual(how);
    expect(signIn.state.value).toBe(left);
    expect(session().hasToken).toBe(false);
  },
);

test("a known number signs in, and its account holds what the server knows", async () => {
  const guest = box();
  setLanguage("fa");
  await signIn.requestCode(known);
  expect(await signIn.checkCode("12345")).toEqual(succeeded(true));
  expect(box()).not.toBe(guest);
  expect(followedPages.all.length).toBeGreaterThan(0);
  expect(guest.has({ key: storageKey("dBKeysFollowingPage") })).toBe(false);
  expect(box().get(languageSetting)).toBe("fa");
  expect([box().get(isNewUser), box().get(isFirstOpening)]).toEqual([false, false]);
  expect(await listAccounts()).toMatchObject([{ userName: session().userName, dbName: box().name }]);
});

test("a new number beside another account makes one, and the user waits for the page to start anew", async () => {
  const startAnew = vi.fn();
  accountChanged.listen(startAnew);
  await signIn.requestCode("+989350000001");
  expect(await signIn.checkCode("12345")).toEqual(succeeded(false));
  expect(signIn.state.value).toMatchObject({ step: "form", isBusy: false });
  expect(await signIn.register(form)).toEqual(succeeded(false));
  expect(signIn.state.value.isBusy).toBe(true);
  expect(startAnew).toHaveBeenCalledOnce();
  expect(await listAccounts()).toMatchObject([{ userName: "newcomer" }, {}]);
  expect(await sent.json()).toEqual({
    mobile: "+989350000001",
    otp: "12345",
    username: "newcomer",
    title: "",
    age: 17,
    installationSource: "web",
    campaignSource: "",
    campaignName: "",
    apkSource: "",
    firebaseToken: null,
  });
});
