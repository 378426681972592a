/*
 * Checks how each kind of server reply ends up as a state of InviteCodeBloc and as a stored code.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { box, startSession } from "~/data/session";
import { registeredInviteCode } from "~/data/store/account-values";
import { connectToSampleNetwork } from "../../../tests/network";
import { InviteCodeBloc } from "./invite-code-bloc";

/**
 * Read anew at each request, so a case sets its reply by assigning here before it adds the event.
 */
let answer = new Response();

beforeAll(async () => {
  connectToSampleNetwork(() => answer);
  await startSession();
});

// Each case sends AB12C; the row that stores OLD99 proves that the code kept is the server's, not
// the one typed.
test.each([
  [
    "a code that counts from now on",
    202,
    '{"inviteCode":"AB12C"}',
    "RegisteredInviteCodeSubmittedNow",
    "AB12C",
  ],
  ["an earlier code", 200, '{"inviteCode":"OLD99"}', "RegisteredInviteCodeSubmittedBefore", "OLD99"],
  ["a code that nobody has", 420, "{}", "RegisteredInviteCodeError", ""],
  ["an answer that can't be read", 202, "<html>", "RegisteredInviteCodeError", ""],
])("%s", async (_, status, body, state, stored) => {
  // The cases share one box, so what the last one stored must not count for this one.
  box().put(registeredInviteCode, "");
  answer = new Response(body, { status });
  const bloc = new InviteCodeBloc();
  bloc.add({ type: "SendRegisteredInviteCode", inviteCode: "AB12C" });
  await vi.waitFor(() => expect(bloc.state.type).toBe(state));
  expect(box().get(registeredInviteCode)).toBe(stored);
});
