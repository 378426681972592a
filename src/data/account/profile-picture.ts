import { Notifier } from "~/core/notifier";
import { setAccountPicture } from "../session/accounts";
import { box, session } from "../session/session";
import { profilePictureLink } from "./account-values";

/** The link of the user's own picture; empty when there is none. */
export const profilePicture = {
  changed: new Notifier<void>(undefined),

  get link(): string {
    return box().get(profilePictureLink);
  },

  set(link: string | null): void {
    if ((link ?? "") === profilePicture.link) return;
    box().put(profilePictureLink, link ?? "");
    void setAccountPicture(session().userName, link ?? "");
    profilePicture.changed.notify();
  },
};
