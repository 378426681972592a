import { showToast } from "~/core/toast";
import { pushNotice } from "~/data/notifications/push-notice";
import type { DataNotification } from "~/data/notifications/push-notification";
import { isPushAllowed } from "~/data/settings/push-switches";

/** Tells of a push that arrived while the app is on the screen. */
export async function showToastNotification(push: DataNotification): Promise<void> {
  const { type, body } = push;
  if (!type) return;
  if (type === "GLOBAL_MESSAGE") {
    const { showOperatorsMessage } = await import("./operators-message");
    return showOperatorsMessage(body ?? "");
  }
  if (await isPushAllowed(type, "open")) showToast(pushNotice(push).body, { seconds: 10 });
}
