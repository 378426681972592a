import { wordsDirection } from "~/core/text-direction";
import { onTheirWay } from "~/data/outbox/on-their-way";
import type { Sending } from "~/data/outbox/sending";
import { Page } from "~/data/people/page";
import type { SentComment } from "~/data/posts/comments";
import { session } from "~/data/session/session";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { SendingStatus } from "~/ui/loading/sending-status";
import { Row } from "./comment-row";
import styles from "./comments.module.css";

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
  const { postId, message } = comment.payload;
  const page = Page.create({ pageId: session().userName });
  return (
    <Row page={page} postId={postId} timestamp={null} action={<SendingStatus sending={comment} />}>
      <p className={styles.message} dir={wordsDirection(message)}>
        {message}
      </p>
    </Row>
  );
}
