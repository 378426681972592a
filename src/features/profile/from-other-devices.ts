import type { AccountEvent } from "~/data/events/account-events";
import type { Profile } from "./profile";
import { text } from "./texts";

const aboutOwnPage: Partial<Record<AccountEvent["type"], () => string>> = {
  "po.deleted": () => text("A post was deleted with this account on another device."),
  "pg.profileUpdated": () => text("Your details were changed on another device"),
  "pg.photoUpdated": () => text("Your picture was changed on another device"),
  "pg.photoRemoved": () => text("Your picture was removed on another device"),
};

/** Why a page changes by itself while the user looks at it. */
export function messageAboutPage({ isOwn, pageId }: Profile, event: AccountEvent): string | undefined {
  if (isOwn) return aboutOwnPage[event.type]?.();
  if (!("pageId" in event) || event.pageId !== pageId) return;
  if (event.type === "pg.unfollowPage") return text("Unfollowed with this account on another device");
  // Where the page has said yes to the user, its posts tell.
  if (event.type === "pg.followPage" && !event.acceptFollowRequest)
    return text("Followed with this account on another device");
}
