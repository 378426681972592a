import { type StorageKey, storageKey } from "~/core/storage-keys";
import { preferences } from "~/platform/preferences";
import type { NotificationDataType } from "../notifications/push-notification";

/** The kinds of push that the user can turn off, for the time when the app is open and when it isn't. */
const switches = {
  LIKE: { open: "allowNotificationLikeAppOpen", closed: "allowNotificationLike" },
  COMMENT: { open: "allowNotificationCommentAppOpen", closed: "allowNotificationComment" },
  FOLLOW: { open: "allowNotificationFollowAppOpen", closed: "allowNotificationFollow" },
} satisfies Partial<Record<NotificationDataType, Record<"open" | "closed", StorageKey>>>;

export type PushSwitch = keyof typeof switches;

/** The same for all accounts of the device. */
export async function isPushAllowed(type: NotificationDataType, app: "open" | "closed"): Promise<boolean> {
  if (!(type in switches)) return true;
  return (await preferences.get<boolean>(storageKey(switches[type as PushSwitch][app]))) ?? true;
}

export const allowPush = (type: PushSwitch, app: "open" | "closed", isAllowed: boolean): Promise<unknown> =>
  preferences.set(storageKey(switches[type][app]), isAllowed);
