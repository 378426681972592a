import { storageKey } from "~/core/storage-keys";
import { preferences } from "~/platform/preferences";

/** Which pushes the user wants to see, with the app closed and open; the same for all accounts of the device. */
export type PushSwitch =
  | "allowNotificationLike"
  | "allowNotificationComment"
  | "allowNotificationFollow"
  | "allowNotificationLikeAppOpen"
  | "allowNotificationCommentAppOpen"
  | "allowNotificationFollowAppOpen";

export const isPushAllowed = async (name: PushSwitch): Promise<boolean> =>
  (await preferences.get<boolean>(storageKey(name))) ?? true;

export const allowPush = (name: PushSwitch, allowed: boolean): Promise<void> =>
  preferences.set(storageKey(name), allowed);
