import { useState } from "react";
import { quoted, wordsDirection } from "~/core/text-direction";
import { inShort } from "~/data/notifications/in-short";
import type { DataNotification } from "~/data/notifications/push-notification";
import { postIdOf } from "~/data/people/activity";
import type { SeenIn } from "~/data/posts/seen-in";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { go } from "~/ui/navigation/screens";
import { FollowButton } from "~/ui/people/follow-button";
import styles from "./activity.module.css";
import { text } from "./texts";

const seenIn: SeenIn = { list: "ACTIVITY" };

function whatHappened({ type, body }: DataNotification): string {
  if (type === "LIKE") return text("Liked your post");
  if (type === "FOLLOW") return text("Started following you");
  if (type === "COMMENT") return text("Commented: {comment}", { comment: quoted(inShort(body ?? "")) });
  if (type === "MENTION_COMMENT") return text("Mentioned you in a comment");
  if (type === "MENTION_POST") return text("Mentioned you in a post");
  return body ?? "";
}

/** One thing that another page did. The page opens by its name, the post or the very comment by what happened. */
export function ActivityRow({ activity, index }: { activity: DataNotification; index: number }) {
  const { type, pageName, pageLink, profilePicture, body, timestamp } = activity;
  const pageId = pageName ?? "";
  const [page] = useState(() => ({ pageId, hasBlockedByUser: false }));
  const openPage = () => void go("profile", { pageId, url: pageLink, seenIn });
  const open = () => {
    if (type === "FOLLOW") return openPage();
    const isComment = type === "COMMENT" || type === "MENTION_COMMENT";
    void go("post", {
      postId: postIdOf(activity),
      seenIn,
      comment: isComment ? { pageId, message: body, timestamp } : undefined,
    });
  };
  const happened = whatHappened(activity);
  return (
    <div className={styles.row}>
      <button type="button" tabIndex={-1} aria-hidden="true" onClick={openPage}>
        <PageAvatar name={pageName} picture={profilePicture} index={index} />
      </button>
      <div className={styles.said}>
        <button type="button" onClick={openPage}>
          <b>{pageName}</b>
        </button>
        <button type="button" className={styles.happened} dir={wordsDirection(happened)} onClick={open}>
          {happened}
        </button>
      </div>
      {type === "FOLLOW" && <FollowButton page={page} />}
    </div>
  );
}
