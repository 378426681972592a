/*
 * Loads a post by its id and then hands over to another screen: the comments if one was asked for,
 * otherwise the swipeable posts with this one as their only start. Until then it shows its own
 * screen with a spinner or the reason why there is no post.
 */
import IconLinkOff from "@tabler/icons-react/icons/IconLinkOff";
import { useContext } from "react";
import { Loading } from "~/core/loading";
import { loadPost } from "~/data/posts/load-posts";
import type { SeenIn } from "~/data/posts/seen-in";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { EmbeddedScreen } from "~/ui/navigation/embedded-screen";
import { LayerContext } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import type { Screens } from "~/ui/navigation/screens";
import styles from "./feed.module.css";
import { PostsScreen } from "./posts-screen";
import { text } from "./texts";

/**
 * One object for all drawings, since `PostsScreen` works out its `seenAt` anew whenever `seenIn`
 * is a different one.
 */
const byLink: SeenIn = { list: "URL" };

/** One post by its id, with similar ones behind it, or what people say about it. */
export function PostScreen({ postId, seenIn = byLink, comment }: Screens["post"]) {
  const loading = useOwn(() => new Loading(() => loadPost(postId)));
  const { value: post, failure } = useNotifier(loading.state);
  const layer = useContext(LayerContext);

  // An answer without a post says the same as none to be found.
  const isGone = failure?.status === 404 || failure?.status === 200;
  if (post && comment) return <EmbeddedScreen name="comments" given={{ post, seenIn, comment }} />;
  // With the default `URL` list similar posts follow this one.
  if (post) return <PostsScreen posts={[post]} index={0} seenIn={seenIn} />;
  // Just one of the three parts shows: the spinner without a failure, a retry for a status such as
  // 500, and for 404 or 200 a notice that only leads back.
  return (
    <Screen title="Tavlo">
      {!failure && (
        <div className={styles.start}>
          <Spinner />
        </div>
      )}
      {failure && !isGone && <FailureNotice failure={failure} onRetry={() => void loading.refresh()} />}
      {isGone && (
        <Notice
          Icon={IconLinkOff}
          title={text("Sorry, this post isn’t available.")}
          message={text("The link may be broken, or the post may have been removed.")}
          action={text("Go back to Tavlo")}
          onAction={layer?.close}
        />
      )}
    </Screen>
  );
}
