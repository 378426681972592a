import type { AccountEvent } from "~/data/events/account-events";
import type { Profile } from "./profile";
import { text } from "./texts";

const aboutOwnPage: Partial<Record<AccountEvent["type"], () => string>> = {
  "po.deleted": () => text("You deleted a post on another device."),
  "pg.profileUpdated": () => text("You edited your profile on another device."),
  "pg.photoUpdated": () => text("You changed your profile picture on another device."),
  "pg.photoRemoved": () => text("You removed your profile picture on another device."),
};

/** Why a page changes by itself while the user looks at it. */
export function messageAboutPage({ isOwn, pageId }: Profile, event: AccountEvent): string | undefined {
  if (isOwn) return aboutOwnPage[event.type]?.();
  if (!("pageId" in event) || event.pageId !== pageId) return;
  if (event.type === "pg.unfollowPage") return text("You unfollowed this account on another device.");
  // Where the page has said yes to the user, its posts tell.
  if (event.type === "pg.followPage" && !event.acceptFollowRequest)
    return text("You followed this account on another device.");
}
