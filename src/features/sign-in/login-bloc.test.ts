/*
 * Drives LoginBloc with events against a sample network and compares the full list of states it
 * goes through. A test puts replies into answers by address, adds events and waits until the
 * recorded states match. The table covers replies that must not sign anybody in, so the session is
 * still a guest's when the last test signs in and looks at the new account.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { setNewLanguage } from "~/data/appearance";
import { box, session, startSession } from "~/data/session";
import { getListAccountsDB } from "~/data/store/account-store";
import { isFirstOpening, isNewUser } from "~/data/store/account-values";
import { followedPages } from "~/data/store/interaction-sets";
import { languageSetting } from "~/data/store/settings-store";
import { connectToSampleNetwork } from "../../../tests/network";
import { LoginBloc, type LoginEvent, type LoginStep } from "./login-bloc";

/** Answers in place of the sample network, by the end of the address; "lost" never arrives. */
let answers: Record<string, number | "lost" | Promise<Response>> = {};
let bloc: LoginBloc;
/**
 * The types of all states since the bloc was made; the starting state isn't among them, as it is
 * there before anyone listens.
 */
let states: string[];

beforeAll(async () => {
  // The same code that enterCode sends, so the last test can sign in.
  vi.stubEnv("SAMPLE_CODE", "12345");
  connectToSampleNetwork((request) => {
    // Keeps what follows "/auth": an address ending in "/auth/register-with-form" gives
    // "/register-with-form", and one ending in "/auth" gives the empty key.
    const answer = answers[new URL(request.url).pathname.split("/auth")[1] ?? ""];
    // The kind of error that fetch raises when the network fails.
    if (answer === "lost") throw new TypeError("Failed to fetch");
    // A number becomes a reply with an empty JSON object, so even a 200 carries no token. A
    // promise is passed on for a test to settle later, and undefined where nothing was set.
    return typeof answer === "number" ? new Response("{}", { status: answer }) : answer;
  });
  await startSession();
  // Chosen as a guest, so that the last test can see it carried over to the account.
  await setNewLanguage("fa");
});

beforeEach(() => {
  answers = {};
  bloc = new LoginBloc();
  states = [];
  bloc.states.listen(({ type }) => states.push(type));
});

/**
 * Compares the whole list, so a missing, extra or swapped state fails. It passes at the first
 * match and can't see states that come afterwards.
 */
const reach = (...steps: LoginStep[]) => vi.waitFor(() => expect(states).toEqual(steps));

const known = "+989120000001";
const sendCode: LoginEvent = { type: "SendCodeToMobile", mobileNumber: known };
const enterCode: LoginEvent = { type: "LoginButtonPressed", code: "12345" };
const register: LoginEvent = {
  type: "NewUsernameEntered",
  userName: "newcomer",
  age: 17,
  source: "web",
  title: "",
};

// Each row is one event to a fresh bloc. In the rows that send a code or a form without
// SendCodeToMobile, the steps therefore start with the loading state of that event.
test.each<[what: string, address: string, answer: number | "lost", event: LoginEvent, steps: LoginStep[]]>([
  ["a sent code", "", 200, sendCode, ["WaitingForVerificationCode"]],
  [
    "a wrong number",
    "",
    400,
    sendCode,
    ["WaitingForVerificationCode", "ServerErrorWrongNumber", "LoginInitialState"],
  ],
  [
    "no answer to the number",
    "",
    "lost",
    sendCode,
    ["WaitingForVerificationCode", "ServerError", "WaitingForVerificationCode"],
  ],
  [
    "a wrong code",
    "/login-fetch-activities",
    401,
    enterCode,
    ["CheckingVerificationCode", "InvalidOtp", "WaitingForVerificationCode"],
  ],
  [
    "a number without an account",
    "/login-fetch-activities",
    404,
    enterCode,
    ["CheckingVerificationCode", "GetUserNameLogin"],
  ],
  [
    "a sign-in without a token",
    "/login-fetch-activities",
    200,
    enterCode,
    ["CheckingVerificationCode", "ServerError", "WaitingForVerificationCode"],
  ],
  [
    "a taken name",
    "/register-with-form",
    409,
    register,
    ["UsernameSendLoading", "UsernameExistInServer", "GetUserNameLogin", "GetInviteCode"],
  ],
  [
    "an expired invitation",
    "/register-with-form",
    421,
    register,
    ["UsernameSendLoading", "ExpireInviteCode", "GetUserNameLogin"],
  ],
  [
    "a code that expired on the way",
    "/register-with-form",
    404,
    register,
    ["UsernameSendLoading", "NotFoundOtp", "LoginInitialState"],
  ],
])("%s", async (_, address, answer, event, steps) => {
  answers[address] = answer;
  bloc.add(event);
  await reach(...steps);
  // Holds for every row, including those that reply with 200.
  expect(session().hasToken).toBe(false);
});

test("going back doesn't wait for an answer, and the late one changes nothing", async () => {
  // Replaced at once, since a promise runs its function while it is being made.
  let answerLate = (_: Response) => {};
  answers[""] = new Promise((resolve) => {
    answerLate = resolve;
  });
  bloc.add(sendCode);
  await reach("WaitingForVerificationCode");
  bloc.add({ type: "CloseVerificationCodeScreen" });
  await reach("WaitingForVerificationCode", "LoginInitialState");
  // Without the going back, this 400 would bring ServerErrorWrongNumber.
  answerLate(new Response("{}", { status: 400 }));
  // The list already matches, so the next check would pass too early; the pause gives a wrong
  // extra state time to appear.
  await new Promise((resolve) => setTimeout(resolve, 20));
  await reach("WaitingForVerificationCode", "LoginInitialState");
});

test("a known number signs in, and its account holds what the server knows", async () => {
  // Kept to compare with, because box() gives another one after the sign-in.
  const guest = box();
  bloc.add(sendCode);
  // Added without waiting for the first event; the expected steps show that the two are handled in
  // order.
  bloc.add(enterCode);
  await reach("WaitingForVerificationCode", "CheckingVerificationCode", "CompleteLogin");
  expect(box()).not.toBe(guest);
  expect(followedPages.all.length).toBeGreaterThan(0);
  // The follows were written to the account's own box, not to the guest's.
  expect(guest.has({ key: storageKey("dBKeysFollowingPage") })).toBe(false);
  expect(box().get(languageSetting)).toBe("fa");
  expect([box().get(isNewUser), box().get(isFirstOpening)]).toEqual([false, false]);
  // The array has to match in length too, so this account is the only one listed.
  expect(await getListAccountsDB()).toMatchObject([{ userName: session().userName, dbName: box().name }]);
});
