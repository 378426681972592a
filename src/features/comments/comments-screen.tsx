import { useRef } from "react";
import type { Comment } from "~/data/posts/post";
import { typeInto } from "~/ui/emoji/type-into";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useOwn } from "~/ui/hooks/use-notifier";
import { showBeginning } from "~/ui/lists/list-place";
import { RowList } from "~/ui/lists/list-view";
import { Spinner } from "~/ui/loading/spinner";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import { CommentComposer } from "./comment-composer";
import { CaptionRow, CommentRow } from "./comment-row";
import styles from "./comments.module.css";
import { PostComments } from "./post-comments";
import { text } from "./texts";
import { useMentioned } from "./use-mentioned";
import { WaitingComments } from "./waiting-comments";

/** What people say about a post, and where to join in. */
export function CommentsScreen({ post, seenIn, comment: mentioned }: Screens["comments"]) {
  const comments = useOwn(() => new PostComments(post, seenIn));
  const found = useMentioned(comments.list, mentioned);
  const field = useRef<HTMLTextAreaElement>(null);
  // Who has signed in may delete comments from then on.
  useIsSignedIn();

  const answer = (pageId: string) => {
    field.current!.focus();
    typeInto(field.current!, `@${pageId} `);
  };
  const send = async (message: string) => {
    const sent = await comments.add(message);
    // There it waits for the connection.
    if (sent.ok) showBeginning(comments.list);
    return sent;
  };
  const row = (comment: Comment) => (
    <CommentRow comment={comment} comments={comments} isMeant={comment === found} onAnswer={answer} />
  );
  const previews = post.dynamicMetadata?.comments ?? [];

  return (
    <Screen title={text("Comments")} report="comment_screen">
      <RowList
        list={comments.list}
        header={
          <>
            {post.staticMetadata?.title && <CaptionRow post={post} />}
            <WaitingComments postId={post.postId} />
          </>
        }
        // The first comments have come with the post.
        placeholder={
          <div inert>
            {previews.map((comment) => (
              <div key={comment.creationTimestampUuid}>{row(comment)}</div>
            ))}
            <div className={styles.loading}>
              <Spinner />
            </div>
          </div>
        }
        row={row}
        beginsAt={found}
      />
      <CommentComposer postId={post.postId} field={field} onSend={send} />
    </Screen>
  );
}
