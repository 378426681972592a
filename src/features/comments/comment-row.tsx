import IconFlag from "@tabler/icons-react/icons/IconFlag";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import type { ReactNode } from "react";
import { relativeTime } from "~/core/relative-time";
import { wordsDirection } from "~/core/text-direction";
import { showFailure, showToast } from "~/core/toast";
import { isPersian } from "~/core/translations";
import { profilePicture } from "~/data/account/profile-picture";
import { serverClock } from "~/data/http/server-clock";
import type { Page } from "~/data/people/page";
import type { Comment, Post } from "~/data/posts/post";
import type { SeenIn } from "~/data/posts/seen-in";
import { session } from "~/data/session/session";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { openPage } from "~/ui/people/open-page";
import { ActionDisc } from "~/ui/swipe-row/action-disc";
import { SwipeableRow } from "~/ui/swipe-row/swipeable-row";
import { ExpandableText } from "~/ui/text/expandable-text";
import { LinkedText } from "~/ui/text/linked-text";
import styles from "./comments.module.css";
import type { PostComments } from "./post-comments";
import { text } from "./texts";

const seenIn: SeenIn = { list: "NULL" };

interface RowProps {
  page: Page | null;
  /** For the post's own text. */
  postId?: string;
  /** When it was written. */
  timestamp: number | null;
  children: ReactNode;
  /** Stands beside the time. */
  action?: ReactNode;
  /** Lights up for a moment. */
  isMeant?: boolean;
}

/** Something that a page has written. */
export function Row({ page, postId, timestamp, children, action, isMeant }: RowProps) {
  const name = page?.pageId ?? "";
  const isOwn = name !== "" && name === session().userName;
  const open = () => page && void openPage(page, seenIn, postId);
  return (
    <div className={styles.row} data-meant={isMeant || undefined}>
      <button type="button" className={styles.avatar} tabIndex={-1} aria-hidden="true" onClick={open}>
        <PageAvatar
          name={name}
          picture={isOwn ? profilePicture.link : page?.links.profilePicture}
          radius={20}
        />
      </button>
      <div className={styles.said}>
        <button type="button" className={styles.name} onClick={open}>
          {name}
        </button>
        {children}
        <div className={styles.below}>
          {timestamp !== null && (
            <time dir={isPersian() ? "rtl" : "ltr"}>{relativeTime(timestamp, serverClock.now())}</time>
          )}
          {action}
        </div>
      </div>
    </div>
  );
}

/** What the author says about the post, above what others say. */
export function CaptionRow({ post }: { post: Post }) {
  const { postId, staticMetadata } = post;
  const { page = null, title, tags = [], mentions, creationTimestamp = null } = staticMetadata ?? {};
  return (
    <Row page={page} postId={postId} timestamp={creationTimestamp}>
      <ExpandableText text={title ?? ""} tags={tags} mentions={mentions?.content} postId={postId} />
    </Row>
  );
}

interface CommentRowProps {
  comment: Comment;
  comments: PostComments;
  /** The user came for this one. */
  isMeant?: boolean;
  /** Lets the user write to whoever wrote the comment. */
  onAnswer: (pageId: string) => void;
}

/** One comment. A swipe uncovers what can be done about it. */
export function CommentRow({ comment, comments, isMeant, onAnswer }: CommentRowProps) {
  const { page, message, mentions, creationTimestamp } = comment;
  const { postId } = comments.post;

  const remove = () =>
    confirm({
      question: text("Delete this comment?"),
      accept: text("Delete"),
      async act() {
        const outcome = await comments.delete(comment);
        if (outcome.ok) showToast(text("Comment deleted"));
        else showFailure(outcome);
      },
    });
  /** The server takes reports of pages and posts only. */
  const report = async () => {
    const question = text("You can’t report a single comment, but you can report the person who wrote it.");
    if ((await confirm({ question, accept: text("Open profile") })) && page) await openPage(page);
  };
  const canDelete = comments.canDelete(comment);

  return (
    <SwipeableRow
      actions={[
        {
          name: text(canDelete ? "Delete" : "Report"),
          icon: <ActionDisc>{canDelete ? <IconTrash /> : <IconFlag />}</ActionDisc>,
          onClick(complete) {
            void complete();
            void (canDelete ? remove() : report());
          },
        },
      ]}
    >
      <Row
        page={page}
        timestamp={creationTimestamp}
        isMeant={isMeant}
        action={
          <button type="button" onClick={() => onAnswer(page?.pageId ?? "")}>
            {text("Reply")}
          </button>
        }
      >
        <p className={styles.message} dir={wordsDirection(message ?? "")}>
          <LinkedText text={message ?? ""} mentions={mentions?.content} seenIn={seenIn} postId={postId} />
        </p>
      </Row>
    </SwipeableRow>
  );
}
