/*
 * Keeps the link of the user's own picture in the session's box, passes each change on to the
 * account store and then tells listeners.
 */
import { Notifier } from "~/core/notifier";
import { storageKey } from "~/core/storage-keys";
import { text } from "./record";
import { box, session } from "./session";
import { setAccountPicture } from "./store/account-store";
import { entry } from "./store/box";

const stored = entry(storageKey("profilePicture"), text, "");

/** The link of the user's own picture; empty when there is none. */
export const profilePicture = {
  changed: new Notifier<void>(undefined),

  get link(): string {
    return box().get(stored);
  },

  set(link: string | null): void {
    // Null and an empty link count as equal, so clearing twice writes nothing and tells nobody.
    if ((link ?? "") === profilePicture.link) return;
    box().put(stored, link ?? "");
    void setAccountPicture(session().userName, link ?? "");
    profilePicture.changed.notify();
  },
};
