import { text } from "~/core/translations";
import { clearNotifications } from "~/data/notifications";
import { ComingSoon } from "~/ui/coming-soon";
import { type Opened, openScreen } from "~/ui/navigation";

/** Opens the activity list. Whoever sees it has no more need of the notifications, the dot and the count. */
export async function openActivity(options: { overTabs?: boolean } = {}): Promise<Opened<void>> {
  await clearNotifications();
  return openScreen(<ComingSoon title={text("Activity")} />, options);
}
