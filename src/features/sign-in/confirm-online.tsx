import { showToast } from "~/core/toast";
import { isOnline } from "~/platform/device";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { text } from "./texts";

/** Tells the user to connect, where there is no connection. */
export function checkOnline(): boolean {
  if (!isOnline()) showToast(text("Check your internet connection and try again."));
  return isOnline();
}

/** Asks once more before something is sent, and stays open while there is no connection. */
export function confirmOnline(message: string, send: () => void, title?: string): void {
  const dialog = showAlertDialog(() => <p>{message}</p>, {
    title,
    cancel: { label: text("Cancel"), onClick: () => dialog.close() },
    confirm: {
      label: text("OK"),
      onClick: () => {
        if (!checkOnline()) return;
        dialog.close();
        send();
      },
    },
  });
}
