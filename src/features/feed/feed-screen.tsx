import IconLinkOff from "@tabler/icons-react/icons/IconLinkOff";
import { lazy, Suspense, useContext, useEffect, useMemo, useState } from "react";
import { Notifier } from "~/core/notifier";
import { text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import type { Place } from "~/data/api/post-repository";
import { Spinner } from "~/ui/loading/spinner";
import { LayerContext } from "~/ui/navigation";
import { Notice, RetryNotice } from "~/ui/small/notice";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { useBloc, useOwnBloc } from "~/ui/use-notifier";
import { createPostList, isSimilarAfterFirst, type PostListSource } from "./create-post-list";
import styles from "./feed.module.css";
import { FeedsListTavlo } from "./feeds-list-tavlo";
import { useShownPosts } from "./use-shown-posts";

const Comments = lazy(async () => ({
  default: (await import("../comments/comments-screen")).CommentsScreen,
}));

export interface FeedScreenProps extends PostListSource {
  /** The place of the tapped post in the list. */
  index?: number;
  /** Shows what people say about a linked post instead of the post, such as where the user was mentioned. */
  activity?: boolean;
}

/** A list of posts to swipe through, opened on one of them or by the link of a post. */
export function FeedScreen({ index = 0, activity = false, ...source }: FeedScreenProps) {
  const { parentEnvType: env, envObject, contentMetaData } = source;
  const tapped = contentMetaData?.[index]?.postId ?? "";
  const list = useOwnBloc(() => createPostList(source));
  const { type, items } = useBloc(list);
  const [inView] = useState(() => new Notifier(tapped));
  const posts = useShownPosts(items, env, inView);
  const layer = useContext(LayerContext);
  useEffect(() => sendAnalyticsEvent("feeds_screen"), []);

  const firstId = items[0]?.postId;
  const placeOf = useMemo(() => {
    const own: Place = { env, envObject };
    const similar: Place = { env: "SIMILAR", envObject: firstId };
    return (place: number) => (place > 0 && isSimilarAfterFirst(env) ? similar : own);
  }, [env, envObject, firstId]);

  // The last post was deleted or taken off the list.
  const isUsedUp = items.length > 0 && posts.length === 0;
  useEffect(() => {
    if (isUsedUp) layer?.close();
  }, [isUsedUp, layer]);

  if (activity && posts[0]) {
    return (
      <Suspense>
        <Comments contentMetaData={posts[0]} place={placeOf(0)} />
      </Suspense>
    );
  }
  if (posts.length > 0) {
    const startIndex = posts.findIndex(({ postId }) => postId === tapped);
    return (
      <div className={styles.screen}>
        <FeedsListTavlo
          items={posts}
          list={list}
          placeOf={placeOf}
          inView={inView}
          startIndex={Math.max(0, startIndex)}
        />
      </div>
    );
  }
  return (
    <div className={styles.screen}>
      <TavloAppBar title="Tavlo" onBack={layer?.close} />
      {type === "Loading" && (
        <div className={styles.start}>
          <Spinner />
        </div>
      )}
      {type === "Retry" && <RetryNotice onRetry={() => list.add({ type: "Fetch" })} />}
      {type === "Loaded" && !isUsedUp && (
        <Notice
          Icon={IconLinkOff}
          title={text("Sorry, this post isn't available.")}
          message={text("The link you followed may be broken, or the page may have been removed")}
          action={`${text("Go back to")} Tavlo`}
          onAction={layer?.close}
        />
      )}
    </div>
  );
}
