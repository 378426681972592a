import { type StorageKey, storageKey } from "~/core/storage-keys";
import { longToast, showToast } from "~/core/toast";
import { text } from "~/core/translations";
import type { DataNotification, NotificationDataType } from "~/data/models/push-notification";
import { preferences } from "~/platform/preferences";

/** The user's switches for notices while the app is open. */
const switches: Partial<Record<NotificationDataType, StorageKey>> = {
  LIKE: "allowNotificationLikeAppOpen",
  COMMENT: "allowNotificationCommentAppOpen",
  FOLLOW: "allowNotificationFollowAppOpen",
};

const sentences: Record<Exclude<NotificationDataType, "GLOBAL_MESSAGE">, string> = {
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
  const allowed = switches[type];
  if (allowed && (await preferences.get(storageKey(allowed))) === false) return;
  const detail = type === "COMMENT" ? (body ?? "") : "";
  showToast(`${pageName} ${text(sentences[type])}${detail}`, { ...longToast, place: "top" });
}
