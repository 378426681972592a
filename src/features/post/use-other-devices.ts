import { useEffect } from "react";
import { showToast } from "~/core/toast";
import { updateContents } from "~/data/events/update-contents";
import { text } from "./texts";

const messages: Record<string, () => string> = {
  "po.newLike": () => text("Liked with this account on another device"),
  "po.removeLike": () => text("The like was taken back on another device"),
  "po.newComment": () => text("Commented with this account on another device"),
  "po.removeComment": () => text("A comment was deleted on another device"),
  "po.newSaved": () => text("Post saved"),
};

/** Tells what the account has done with the post on another device while the user watches it here. */
export function useOtherDevices(postId: string, isWatched: boolean): void {
  useEffect(() => {
    if (!isWatched) return;
    return updateContents.listen((event) => {
      const message = event && messages[event.type];
      if (message && "postId" in event && event.postId === postId) showToast(message());
    });
  }, [postId, isWatched]);
}
