import { showTopToast } from "~/core/toast";
import { type TextKey, text } from "~/core/translations";
import { isOnline } from "~/platform/device";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";

/** Asks once more before something is sent, and stays open while there is no connection. */
export function confirmOnline(message: string, send: () => void, title?: TextKey): void {
  const dialog = showAlertDialog(() => <p>{message}</p>, {
    title,
    cancelActionButton: { label: text("Cancel"), onClick: () => dialog.close() },
    confirmActionButton: {
      label: text("Ok"),
      onClick: () => {
        if (!isOnline()) return showTopToast("Check your Internet Connection");
        dialog.close();
        send();
      },
    },
  });
}
