import type { AccountEvent } from "~/data/events/account-events";
import { text } from "./first-texts";

const messages: Partial<Record<AccountEvent["type"], () => string>> = {
  "po.newLike": () => text("You liked this post on another device."),
  "po.removeLike": () => text("You unliked this post on another device."),
  "po.newComment": () => text("You commented on another device."),
  "po.removeComment": () => text("You deleted a comment on another device."),
  "po.newSaved": () => text("Post saved"),
};

/** What the account has done with a post on another device. */
export const messageAboutPost = (postId: string, event: AccountEvent): string | undefined =>
  "postId" in event && event.postId === postId ? messages[event.type]?.() : undefined;
