import { useContext, useEffect, useRef } from "react";
import { hideTemporaryFab } from "~/core/floating-button";
import { text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import type { Place } from "~/data/api/post-repository";
import type { Comment, ContentMetadata } from "~/data/models/post";
import { typeInto } from "~/ui/emoji/type-into";
import { PagedList } from "~/ui/lists/paged-list";
import { Spinner } from "~/ui/loading/spinner";
import { LayerContext, useIsInView } from "~/ui/navigation";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { TavloSafeArea } from "~/ui/small/tavlo-safe-area";
import { useIsSignedIn } from "~/ui/use-is-signed-in";
import { useOwnBloc } from "~/ui/use-notifier";
import { CommentComposer } from "./comment-composer";
import { CommentView, CommentView2 } from "./comment-view";
import styles from "./comments.module.css";
import { PostComments } from "./post-comments";

interface CommentsScreenProps {
  contentMetaData: ContentMetadata;
  /** The list in which the user saw the post. */
  place: Place;
}

/** What people say about a post, and where to join in. */
export function CommentsScreen({ contentMetaData, place }: CommentsScreenProps) {
  const layer = useContext(LayerContext);
  const comments = useOwnBloc(() => new PostComments(contentMetaData, place));
  const field = useRef<HTMLTextAreaElement>(null);
  const isInView = useIsInView();
  // Who has signed in may delete comments from then on.
  useIsSignedIn();
  useEffect(() => sendAnalyticsEvent("comment_screen"), []);
  useEffect(() => (isInView ? hideTemporaryFab() : undefined), [isInView]);

  const answer = (pageId: string) => {
    field.current!.focus();
    typeInto(field.current!, `@${pageId} `);
  };
  const row = (comment: Comment) => <CommentView2 comment={comment} comments={comments} onAnswer={answer} />;
  const previews = contentMetaData.dynamicMetadata?.comments ?? [];

  return (
    <TavloSafeArea>
      <div className={styles.screen}>
        <TavloAppBar title={text("Comments")} onBack={layer?.close} />
        <PagedList
          list={comments.list}
          header={contentMetaData.staticMetadata?.title && <CommentView contentMetaData={contentMetaData} />}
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
        />
        <CommentComposer field={field} onSend={(message) => comments.add(message)} />
      </div>
    </TavloSafeArea>
  );
}
