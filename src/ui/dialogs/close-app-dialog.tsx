import IconDoorExit from "@tabler/icons-react/icons/IconDoorExit";
import { PopIn } from "../motion/pop-in";
import { leaveApp } from "../navigation/navigation";
import { text } from "../texts";
import { confirm } from "./confirm-dialog";

/** Asks before Back leaves the app. */
export async function closeAppDialog(): Promise<void> {
  const icon = (
    <PopIn>
      <IconDoorExit size={40} color="var(--primary)" />
    </PopIn>
  );
  const question = text("Do you want to close the app?");
  if (await confirm({ icon, question, accept: text("Close app") })) leaveApp();
}
