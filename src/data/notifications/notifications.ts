import { Notifier } from "~/core/notifier";
import { storageKey } from "~/core/storage-keys";
import { closeNotifications, endPushes } from "~/platform/service-worker";
import { integer } from "../record";
import { box } from "../session/session";
import { entry } from "../store/box";
import { keptPushes } from "./kept-pushes";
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

export const countUnseenPushes = (): number => box().get(unseen);

function raiseDot(added: number, isLive: boolean): void {
  const notificationCount = countUnseenPushes() + added;
  box().put(unseen, notificationCount);
  notificationDot.set({ hasNewNotification: true, isLive, notificationCount });
}

/** The user has seen what there was, also what the device still shows. Whatever comes from then on is new. */
export async function clearNotifications(): Promise<void> {
  box().put(unseen, 0);
  notificationDot.set({ hasNewNotification: false, isLive: false, notificationCount: 0 });
  // On a full phone the count stays there: that keeps nobody from what they want to see.
  await Promise.all([closeNotifications(box().name), keptPushes.take(box().name)]).catch(reportError);
}

/** Takes in a push that arrived while the app is on the screen. That of another account waits until it is active. */
export function receivePush(data: PushData, account = box().name): DataNotification | null {
  const push = readPush(data);
  if (account !== box().name) {
    keptPushes.add(account, push).catch(reportError);
    return push;
  }
  newNotification.value = push;
  raiseDot(1, data.type === "LIVE");
  return push;
}

/** Takes over what came for the active account while the app was away, or another account was active. */
export async function takeOverPushes(): Promise<void> {
  const { count, last } = await keptPushes.take(box().name);
  if (last) newNotification.value = DataNotification.fromJson(JSON.parse(last));
  if (count > 0) raiseDot(count, false);
}

/** Forgets what was pushed for an account that has left this device, and lets nothing more come for it. */
export async function endNotifications(): Promise<void> {
  const account = box().name;
  await keptPushes.forget(account);
  newNotification.value = null;
  await clearNotifications();
  await endPushes(account);
}
