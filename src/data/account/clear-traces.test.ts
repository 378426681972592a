import { expect, test, vi } from "vitest";
import { ChatMessage } from "../chat/chat-records";
import { conversations } from "../chat/conversations";
import {
  countUnseenPushes,
  newNotification,
  receivePush,
  takeOverPushes,
} from "../notifications/notifications";
import { forYouPages } from "../posts/explore-store";
import { box, startSession } from "../session/session";
import { clearTraces } from "./clear-traces";
import { eventCursor } from "./event-cursor";

test("whoever picks up the phone after a sign-out finds nothing of the account", async () => {
  const subscription = { unsubscribe: vi.fn() };
  const notification = { close: vi.fn() };
  const registration = {
    getNotifications: async () => [notification],
    pushManager: { getSubscription: async () => subscription },
  };
  vi.stubGlobal("navigator", { serviceWorker: { getRegistration: async () => registration } });
  // What one part can't clear must not keep the rest.
  const deleted = vi.fn().mockRejectedValue(new Error("Storage is busy."));
  vi.stubGlobal("caches", { delete: deleted });
  const reported = vi.spyOn(globalThis, "reportError").mockReturnValue();
  await startSession();
  const { store, take } = conversations();
  await store.opened;
  take("omid", [
    ChatMessage.create({ encryptedBody: "secret", creationTimestampUuid: "a", creationTimestamp: 1 }),
  ]);
  box().put(eventCursor.offset, 7);
  forYouPages.start(JSON.stringify({ name: "for sara", links: [] }));
  receivePush({ type: "COMMENT", pageName: "omid", body: "nice" });

  await clearTraces();
  await takeOverPushes();

  expect([store.rows.value, store.messages("omid"), await forYouPages.get()]).toEqual([[], [], []]);
  expect(box().get(eventCursor.offset)).toBeNull();
  expect([countUnseenPushes(), newNotification.value]).toEqual([0, null]);
  expect(notification.close).toHaveBeenCalledOnce();
  expect(subscription.unsubscribe).toHaveBeenCalledOnce();
  expect(deleted).toHaveBeenCalledWith("pictures");
  expect(reported).toHaveBeenCalledOnce();
});
