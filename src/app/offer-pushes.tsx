import IconBellRinging from "@tabler/icons-react/icons/IconBellRinging";
import { storageKey } from "~/core/storage-keys";
import { turnOnPushes } from "~/data/notifications/push-token";
import { preferences } from "~/platform/preferences";
import { canAskForPush } from "~/platform/service-worker";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { PopIn } from "~/ui/motion/pop-in";
import { text } from "./texts";

/** Offers push messages, once on each device. The browser asks only those who want them: its "no" is for good. */
export async function offerPushes(): Promise<void> {
  const offered = storageKey("pushOffered");
  if (!canAskForPush() || (await preferences.get(offered))) return;
  await preferences.set(offered, true);
  await confirm({
    icon: (
      <PopIn>
        <IconBellRinging size={48} color="var(--primary)" />
      </PopIn>
    ),
    question: text("Turn on notifications?"),
    detail: text(
      "Find out when someone likes your post, comments or follows you, even when Tavlo is closed.",
    ),
    accept: text("Turn on"),
    decline: text("Not now"),
    act: turnOnPushes,
  });
}
