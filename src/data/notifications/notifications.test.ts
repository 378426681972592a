import { beforeAll, expect, test, vi } from "vitest";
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
  // Whoever is told that there is news finds it.
  const told: (string | null | undefined)[] = [];
  const stop = notificationDot.listen(() => told.push(newNotification.value?.pageName));
  await takeOverPushes();
  await takeOverPushes();
  stop();
  expect(told).toEqual(["mahsa"]);
  expect(countUnseenPushes()).toBe(3);
  expect(notificationDot.value).toMatchObject({ hasNewNotification: true, notificationCount: 3 });
  await keptPushes.add(box().name, null);
  await clearNotifications();
  await takeOverPushes();
  expect(countUnseenPushes()).toBe(0);
  expect(notificationDot.value.hasNewNotification).toBe(false);
  expect(await keptPushes.take("another account")).toMatchObject({ count: 1 });
  // Nobody has seen what comes while the phone takes its notifications back.
  const cleared = clearNotifications();
  receivePush({ type: "LIKE", pageName: "omid" });
  await cleared;
  expect(countUnseenPushes()).toBe(1);
});

test("on a full phone what is new still counts as seen", async () => {
  receivePush({ type: "LIKE", pageName: "omid" });
  vi.spyOn(globalThis, "reportError").mockReturnValue();
  vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw new DOMException("Full", "QuotaExceededError");
  });
  await clearNotifications();
  expect(notificationDot.value.hasNewNotification).toBe(false);
  vi.restoreAllMocks();
});
