import { isMissingCode, whyMissing } from "./missing-code";
import { showFailure, showToast } from "./toast";
import { commonText as text } from "./translations";

/** Says that some work has failed, and reports why, unless it only lacked code of the app. */
export function showError(error: unknown, message = text("Something went wrong. Please try again.")): void {
  if (isMissingCode(error)) void whyMissing().then(showFailure);
  else {
    reportError(error);
    showToast(message);
  }
}
