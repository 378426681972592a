import { isMissingCode } from "./missing-code";
import { noAnswer } from "./outcome";
import { showFailure, showToast } from "./toast";
import { commonText as text } from "./translations";

/** Says that some work has failed, and reports why. Where it lacked code of the app, that is the connection's fault. */
export function showError(error: unknown, message = text("Something went wrong. Please try again.")): void {
  if (isMissingCode(error)) showFailure(noAnswer);
  else {
    reportError(error);
    showToast(message);
  }
}
