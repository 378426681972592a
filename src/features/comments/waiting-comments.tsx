import { wordsDirection } from "~/core/text-direction";
import { session } from "~/data/account/session";
import { onTheirWay } from "~/data/outbox/on-their-way";
import type { Sending } from "~/data/outbox/sending";
import { Page } from "~/data/people/page";
import type { SentComment } from "~/data/posts/comments";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { Row } from "./comment-row";
import styles from "./comments.module.css";
import { text } from "./texts";

/** What the user has written under a post and isn't there yet, the newest first as in the list below. */
export function WaitingComments({ postId }: { postId: string }) {
  const comments = useNotifier(onTheirWay)
    .filter(({ kind }) => kind.name === "comment")
    .map((one) => one as Sending<SentComment>)
    .filter(({ payload }) => payload.postId === postId)
    .reverse();
  return comments.map((comment) => <WaitingComment key={comment.id} comment={comment} />);
}

function WaitingComment({ comment }: { comment: Sending<SentComment> }) {
  const { type } = useNotifier(comment.state);
  const { postId, message } = comment.payload;
  const page = Page.create({ pageId: session().userName });
  const isStuck = type === "failed" || type === "offline";
  const how = text(
    type === "failed" ? "Not sent" : type === "offline" ? "Waiting for the connection…" : "Sending…",
  );
  return (
    <Row
      page={page}
      postId={postId}
      timestamp={null}
      action={
        <>
          <span role="status">{how}</span>
          {isStuck && (
            <>
              <button type="button" onClick={() => comment.retry()}>
                {text("Try again")}
              </button>
              <button type="button" onClick={() => comment.close()}>
                {text("Delete")}
              </button>
            </>
          )}
        </>
      }
    >
      <p className={styles.message} dir={wordsDirection(message)}>
        {message}
      </p>
    </Row>
  );
}
