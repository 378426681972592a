import { Notifier } from "~/core/notifier";
import { storageKey } from "~/core/storage-keys";
import { preferences } from "~/platform/preferences";
import { closeNotifications, endPushes } from "~/platform/service-worker";
import { box } from "../account/session";
import { integer } from "../record";
import { entry } from "../store/box";
import { DataNotification, type PushData, readPush } from "./push-notification";

/** Pushes that the user hasn't looked at. */
const unseen = entry(storageKey("pushNotificationCounter"), integer, 0);

/** The red dot at the activity list. */
export const notificationDot = new Notifier({
  hasNewNotification: false,
  isLive: false,
  notificationCount: 0,
});

/** The push that came last, for the activity list. */
export const newNotification: { value: DataNotification | null } = { value: null };

export const getNotification = (): number => box().get(unseen);

function raiseDot(added: number, isLive: boolean): void {
  const notificationCount = getNotification() + added;
  box().put(unseen, notificationCount);
  notificationDot.set({ hasNewNotification: true, isLive, notificationCount });
}

/** The user has seen what there was, also what the device still shows. */
export async function clearNotifications(): Promise<void> {
  await Promise.all([closeNotifications(), takeOverPushes()]);
  box().put(unseen, 0);
  notificationDot.set({ hasNewNotification: false, isLive: false, notificationCount: 0 });
}

/** Takes in a push that arrived while the app is on the screen. */
export function receivePush(data: PushData): DataNotification | null {
  newNotification.value = readPush(data);
  raiseDot(1, data.type === "LIVE");
  return newNotification.value;
}

/** Takes over what the service worker counted while the app was away. */
export async function takeOverPushes(): Promise<void> {
  const counted = await preferences.set<number>(storageKey("notificationCounter"), 0);
  if (counted) raiseDot(counted, false);
  const detail = await preferences.get<string>(storageKey("notificationDetail"));
  if (detail) newNotification.value = DataNotification.fromJson(JSON.parse(detail));
}

/** Forgets what was pushed for an account that has left this device, and lets nothing more come. */
export async function endNotifications(): Promise<void> {
  await preferences.set(storageKey("notificationDetail"), "");
  newNotification.value = null;
  await clearNotifications();
  await endPushes();
}
