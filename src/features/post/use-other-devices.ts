import { useEffect } from "react";
import { showToast } from "~/core/toast";
import { type TextKey, text } from "~/core/translations";
import { updateContents } from "~/data/events/update-contents";

const messages: Record<string, TextKey> = {
  "po.newLike": "another user like post with this account",
  "po.removeLike": "another user remove like post with this account",
  "po.newComment": "another user ceate new comment with this account",
  "po.removeComment": "another user delete comment with this account",
  "po.newSaved": "Post Saved",
};

/** Tells what the account has done with the post on another device while the user watches it here. */
export function useOtherDevices(postId: string, isWatched: boolean): void {
  useEffect(() => {
    if (!isWatched) return;
    return updateContents.listen((event) => {
      const message = event && messages[event.type];
      if (message && "postId" in event && event.postId === postId) showToast(text(message));
    });
  }, [postId, isWatched]);
}
