import IconFlag from "@tabler/icons-react/icons/IconFlag";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import type { ReactNode } from "react";
import { relativeTime } from "~/core/relative-time";
import { wordsDirection } from "~/core/text-direction";
import { showTopToast } from "~/core/toast";
import { isPersian, text } from "~/core/translations";
import type { Page } from "~/data/models/page";
import type { Comment, ContentMetadata } from "~/data/models/post";
import { profilePicture } from "~/data/profile-picture";
import { session } from "~/data/session";
import { isOnline } from "~/platform/device";
import { PageAvatar } from "~/ui/avatars/avatar-widget";
import { openProfile } from "~/ui/destinations";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { ActionDisc } from "~/ui/swipe-row/action-disc";
import { SwipeActionCell } from "~/ui/swipe-row/swipe-action-cell";
import { ExpandableText } from "~/ui/text/expandable-text";
import { LinkedText } from "~/ui/text/linked-text";
import styles from "./comments.module.css";
import type { PostComments } from "./post-comments";

interface RowProps {
  page: Page | null;
  postId: string;
  /** When it was written. */
  timestamp: number | null;
  children: ReactNode;
  /** Stands beside the time. */
  action?: ReactNode;
}

/** Something that a page has written. */
function Row({ page, postId, timestamp, children, action }: RowProps) {
  const name = page?.pageId ?? "";
  const isOwn = name !== "" && name === session().userName;
  const open = () => void openProfile({ pageId: name, links: page?.links }, { envType: "NULL", postId });
  return (
    <div className={styles.row}>
      <button type="button" className={styles.avatar} tabIndex={-1} aria-hidden="true" onClick={open}>
        <PageAvatar
          name={name}
          picture={isOwn ? profilePicture.link : page?.links.profilePicture}
          size={20}
        />
      </button>
      <div className={styles.said}>
        <button type="button" className={styles.name} onClick={open}>
          {name}
        </button>
        {children}
        <div className={styles.below}>
          {timestamp !== null && <time dir={isPersian() ? "rtl" : "ltr"}>{relativeTime(timestamp)}</time>}
          {action}
        </div>
      </div>
    </div>
  );
}

/** What the author says about the post, above what others say. */
export function CommentView({ contentMetaData }: { contentMetaData: ContentMetadata }) {
  const { postId, staticMetadata } = contentMetaData;
  const { page = null, title, tags = [], mentions, creationTimestamp = null } = staticMetadata ?? {};
  return (
    <Row page={page} postId={postId} timestamp={creationTimestamp}>
      <ExpandableText
        text={title ?? ""}
        tags={tags}
        mentions={mentions?.content ?? []}
        envType="NULL"
        postId={postId}
      />
    </Row>
  );
}

interface CommentView2Props {
  comment: Comment;
  comments: PostComments;
  /** Lets the user write to whoever wrote the comment. */
  onAnswer: (pageId: string) => void;
}

/** One comment. A swipe uncovers what can be done about it. */
export function CommentView2({ comment, comments, onAnswer }: CommentView2Props) {
  const { page, message, mentions, creationTimestamp } = comment;
  const { postId } = comments.post;
  const name = page?.pageId ?? "";

  const askAndDelete = async () => {
    if (!isOnline()) return showTopToast("Check your Internet Connection");
    const act = () => comments.delete(comment);
    await confirm({ question: text("Do you want to delete comment?"), act });
  };
  /** The server takes reports of pages and posts only. */
  const report = async () => {
    const question = text("To report this comment, open the page that wrote it and report that.");
    if (!(await confirm({ question, accept: text("Open page") }))) return;
    await openProfile({ pageId: name, links: page?.links }, { envType: "NULL", postId });
  };
  const canDelete = comments.canDelete(comment);

  return (
    <SwipeActionCell
      trailingActions={[
        {
          name: text(canDelete ? "Delete" : "Report"),
          icon: <ActionDisc>{canDelete ? <IconTrash /> : <IconFlag />}</ActionDisc>,
          onTap(complete) {
            void complete();
            void (canDelete ? askAndDelete() : report());
          },
        },
      ]}
    >
      <Row
        page={page}
        postId={postId}
        timestamp={creationTimestamp}
        action={
          <button type="button" onClick={() => onAnswer(name)}>
            {text("Reply")}
          </button>
        }
      >
        <p className={styles.message} dir={wordsDirection(message ?? "")}>
          <LinkedText
            text={message ?? ""}
            mentions={mentions?.content ?? []}
            envType="NULL"
            postId={postId}
          />
        </p>
      </Row>
    </SwipeActionCell>
  );
}
