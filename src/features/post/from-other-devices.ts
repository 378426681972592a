import type { AccountEvent } from "~/data/events/account-events";
import { text } from "./first-texts";

const messages: Partial<Record<AccountEvent["type"], () => string>> = {
  "po.newLike": () => text("Liked with this account on another device"),
  "po.removeLike": () => text("The like was taken back on another device"),
  "po.newComment": () => text("Commented with this account on another device"),
  "po.removeComment": () => text("A comment was deleted on another device"),
  "po.newSaved": () => text("Post saved"),
};

/** What the account has done with a post on another device. */
export const messageAboutPost = (postId: string, event: AccountEvent): string | undefined =>
  "postId" in event && event.postId === postId ? messages[event.type]?.() : undefined;
