import { Notifier } from "~/core/notifier";
import { longToast, showToast } from "~/core/toast";
import { type TextKey, text } from "~/core/translations";
import { session } from "../session";
import type { Reply } from "./http-wrapper";

/** Told when the server no longer accepts the token: the app closes what is open and goes on as a guest. */
export const signedOut = new Notifier<void>(undefined);

const messages: Record<number, TextKey> = {
  400: "Bad Request",
  404: "Not Found",
  500: "Internal Server Error",
};

/**
 * The server no longer accepts the token that a request went out with. Several may be under way then: the first answer
 * signs the user out, and any later one gives false.
 */
export function signOutHere({ token }: Reply): boolean {
  if (token !== session().tokenValue) return false;
  session().deleteTokens();
  signedOut.notify();
  return true;
}

/** What every reply's status means for the user, whoever asked. */
export function checkStatusCode(reply: Reply): void {
  const { status } = reply;
  if (status === 401 || status === 403) {
    if (signOutHere(reply)) showToast(text("You are loged out\nPlease login again!"), longToast);
  } else if (messages[status]) showToast(text(messages[status]), longToast);
}
