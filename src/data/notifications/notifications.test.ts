import { beforeAll, expect, test } from "vitest";
import { box, startSession } from "../session/session";
import { keptPushes } from "./kept-pushes";
import {
  clearNotifications,
  countUnseenPushes,
  newNotification,
  notificationDot,
  receivePush,
  takeOverPushes,
} from "./notifications";
import { readPush } from "./push-notification";

beforeAll(startSession);

test("pushes count until the user has looked, those that came while the app was away once", async () => {
  receivePush({ type: "LIKE", pageName: "omid" });
  // They lie with the account that they are for.
  receivePush({ type: "LIKE", pageName: "omid" }, "another account");
  const away = { type: "COMMENT", pageName: "mahsa" };
  for (const push of [away, null]) await keptPushes.add(box().name, readPush(push ?? {}));
  await takeOverPushes();
  await takeOverPushes();
  expect(countUnseenPushes()).toBe(3);
  expect(notificationDot.value).toMatchObject({ hasNewNotification: true, notificationCount: 3 });
  expect(newNotification.value?.pageName).toBe("mahsa");
  await keptPushes.add(box().name, null);
  await clearNotifications();
  await takeOverPushes();
  expect(countUnseenPushes()).toBe(0);
  expect(notificationDot.value.hasNewNotification).toBe(false);
  expect(await keptPushes.take("another account")).toMatchObject({ count: 1 });
});
