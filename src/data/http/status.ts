import { Notifier } from "~/core/notifier";
import { longToast, showToast } from "~/core/toast";
import { type TextKey, text } from "~/core/translations";
import { session } from "../session";

/** Told when the server no longer accepts the token: the app closes what is open and goes on as a guest. */
export const signedOut = new Notifier<void>(undefined);

const messages: Record<number, TextKey> = {
  400: "Bad Request",
  404: "Not Found",
  500: "Internal Server Error",
};

/** The server no longer accepts the token. */
export function signOutHere(): void {
  session().deleteTokens();
  signedOut.notify();
}

/** What every reply's status means for the user, whoever asked. */
export function checkStatusCode(status: number): void {
  if (status === 401 || status === 403) {
    signOutHere();
    showToast(text("You are loged out\nPlease login again!"), longToast);
  } else if (messages[status]) showToast(text(messages[status]), longToast);
}
