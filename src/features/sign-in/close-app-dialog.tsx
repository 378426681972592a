import IconDoorExit from "@tabler/icons-react/icons/IconDoorExit";
import { text } from "~/core/translations";
import { box } from "~/data/session";
import { isNewUser } from "~/data/store/account-values";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { leaveApp, useBack } from "~/ui/navigation";
import { PopIn } from "~/ui/small/pop-in";

async function closeAppDialog(): Promise<void> {
  const icon = (
    <PopIn>
      <IconDoorExit size={40} color="var(--primary)" />
    </PopIn>
  );
  if (await confirm({ question: text("Do you want to close app ?"), icon })) leaveApp();
}

/** Back closes the sheet, but asks a user who never signed in here whether to leave the app. */
export const useLeavingBack = (): void =>
  useBack(() => {
    const isNew = box().get(isNewUser) ?? false;
    if (isNew) void closeAppDialog();
    return isNew;
  });
