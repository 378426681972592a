import { longToast, showToast } from "~/core/toast";
import { type TextKey, text } from "~/core/translations";
import type { DataNotification, NotificationDataType } from "~/data/models/push-notification";
import { isPushAllowed } from "~/data/store/push-switches";

const sentences: Record<Exclude<NotificationDataType, "GLOBAL_MESSAGE">, TextKey> = {
  LIKE: "Liked your post",
  FOLLOW: "Starting following you",
  MENTION_POST: "Mentioned you in a post",
  MENTION_COMMENT: "Mentioned you in a comment",
  COMMENT: "Commented:",
};

/** Tells of a push that arrived while the app is on the screen. */
export async function showToastNotification(push: DataNotification): Promise<void> {
  const { type, pageName, body } = push;
  if (!type) return;
  if (type === "GLOBAL_MESSAGE") {
    const { showOperatorsMessage } = await import("./operators-message");
    return showOperatorsMessage(body ?? "");
  }
  if (!(await isPushAllowed(type, "open"))) return;
  const detail = type === "COMMENT" ? (body ?? "") : "";
  showToast(`${pageName} ${text(sentences[type])}${detail}`, { ...longToast, place: "top" });
}
