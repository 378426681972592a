import { beforeAll, expect, test } from "vitest";
import { storageKey } from "~/core/storage-keys";
import { preferences } from "~/platform/preferences";
import { startSession } from "../account/session";
import {
  clearNotifications,
  getNotification,
  notificationDot,
  receivePush,
  takeOverPushes,
} from "./notifications";

beforeAll(startSession);

test("pushes count until the user has looked, those that came while the app was away once", async () => {
  receivePush({ type: "LIKE", pageName: "omid" });
  await preferences.set(storageKey("notificationCounter"), 2);
  await takeOverPushes();
  await takeOverPushes();
  expect(getNotification()).toBe(3);
  expect(notificationDot.value).toMatchObject({ hasNewNotification: true, notificationCount: 3 });
  await preferences.set(storageKey("notificationCounter"), 1);
  await clearNotifications();
  await takeOverPushes();
  expect(getNotification()).toBe(0);
  expect(notificationDot.value.hasNewNotification).toBe(false);
});
