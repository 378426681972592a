import { showToast } from "~/core/toast";
import { inShort } from "~/data/notifications/in-short";
import { keptPushes } from "~/data/notifications/kept-pushes";
import { pushNotice } from "~/data/notifications/push-notice";
import type { DataNotification } from "~/data/notifications/push-notification";
import { box } from "~/data/session/session";
import { isPushAllowed } from "~/data/settings/push-switches";

/** Tells of a push that arrived while the app is on the screen, perhaps for another account than the active one. */
export async function showToastNotification(push: DataNotification, account: string): Promise<void> {
  const { type } = push;
  const isOwn = account === box().name;
  if (!type) return;
  if (type === "GLOBAL_MESSAGE") {
    // It comes to each account.
    if (!isOwn) return;
    const { showOperatorsMessage } = await import("./operators-message");
    return showOperatorsMessage(push.body ?? "");
  }
  if (!(await isPushAllowed(type, "open"))) return;
  const notice = { ...push, body: inShort(push.body ?? "") };
  const { title, body } = pushNotice(notice, isOwn ? null : await keptPushes.nameOf(account));
  showToast(isOwn ? body : `${title}\n${body}`, { seconds: 10 });
}
