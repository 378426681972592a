import { box } from "~/data/session";
import { isNewUser } from "~/data/store/account-values";
import { closeAppDialog } from "~/ui/dialogs/close-app-dialog";
import { useBack } from "~/ui/navigation";

/** Back closes the sheet, but asks a user who never signed in here whether to leave the app. */
export const useLeavingBack = (): void =>
  useBack(() => {
    const isNew = box().get(isNewUser) ?? false;
    if (isNew) void closeAppDialog();
    return isNew;
  });
