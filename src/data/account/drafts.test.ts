import { expect, test } from "vitest";
import { tokenOf } from "../../../tests/network";
import { box, session, startSession, switchAccount } from "../session/session";
import { Box } from "../store/box";
import { drafts } from "./drafts";
import { enterAccount } from "./enter-account";
import { LoginResponse } from "./login";

const signIn = (userName: string) => enterAccount(LoginResponse.fromJson({ jwtToken: tokenOf(userName) })!);

test("what is being written stays with its writer: a guest who signs in, and no other account", async () => {
  await startSession();
  drafts.put("comment 1", "Begun as a guest");
  await signIn("sara");
  expect(drafts.get("comment 1")).toBe("Begun as a guest");
  drafts.put("chat omid", "Only from sara");
  const ofSara = box().name;

  await signIn("emma");
  await startSession();
  expect(["chat omid", "comment 1"].map(drafts.get)).toEqual(["", ""]);
  await switchAccount(ofSara);
  // The app was closed meanwhile.
  await (await Box.open(ofSara)).close();
  await startSession();
  expect(drafts.get("chat omid")).toBe("Only from sara");

  // The server has signed the account out: whoever goes on is a guest, until it signs in again.
  session().deleteTokens();
  drafts.put("comment 2", "Refused, so it came back");
  await startSession();
  expect(["chat omid", "comment 2"].map(drafts.get)).toEqual(["", ""]);
  await signIn("sara");
  expect(["chat omid", "comment 2"].map(drafts.get)).toEqual(["Only from sara", "Refused, so it came back"]);
});
