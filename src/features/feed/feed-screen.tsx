import { useContext, useEffect, useMemo, useState } from "react";
import { Notifier } from "~/core/notifier";
import { text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import type { Place } from "~/data/api/post-repository";
import { PillButton } from "~/ui/buttons/action-buttons";
import { PullToRefresh } from "~/ui/lists/pull-to-refresh";
import { Spinner } from "~/ui/loading/spinner";
import { LayerContext } from "~/ui/navigation";
import { useBloc, useNotifier, useOwnBloc } from "~/ui/use-notifier";
import styles from "./feed.module.css";
import { FeedsListTavlo } from "./feeds-list-tavlo";
import { HomeFeed } from "./home-feed";
import { MissingPost } from "./missing-post";
import { openPostList, type PostListSource } from "./post-list";
import { SuggestionFeed } from "./suggestion-feed";
import { useShownPosts } from "./use-shown-posts";
import { putSuggestListInList } from "./user-suggestions";

type FeedScreenProps = Partial<PostListSource> & {
  /** The place of the tapped post in the list. */
  index?: number;
};

/** Posts to swipe through: the home feed, or a list that was opened on one of its posts. */
export function FeedScreen({ parentEnvType, ...source }: FeedScreenProps) {
  useEffect(() => sendAnalyticsEvent("feeds_screen"), []);
  return (
    <div className={styles.screen}>
      {parentEnvType ? <SingleView parentEnvType={parentEnvType} {...source} /> : <HomeView />}
    </div>
  );
}

const home: Place = { env: "FEED" };

function HomeView() {
  const feed = useOwnBloc(() => new HomeFeed());
  const { type, items, busy } = useBloc(feed.posts);
  const suggested = useNotifier(feed.suggestions.held);
  const [inView] = useState(() => new Notifier(""));
  const posts = useShownPosts(items, home.env, inView);
  const withUsers = useMemo(() => putSuggestListInList(posts, suggested), [posts, suggested]);
  const refresh = () => feed.posts.add({ type: "Refresh" });

  if (type === "Loading") return <Start />;
  if (type === "Retry") return <Retry onRetry={refresh} />;
  if (posts.length > 0) {
    return (
      <FeedsListTavlo
        items={withUsers}
        list={feed.posts}
        place={home}
        inView={inView}
        onRefresh={refresh}
        onUserShown={feed.suggestions.setShowedIndex}
      />
    );
  }
  return (
    <PullToRefresh onRefresh={refresh} isRefreshing={busy === "refreshing"}>
      <div className={styles.empty}>
        {suggested.users.length > 0 ? (
          <SuggestionFeed suggestions={suggested.users} onShown={feed.suggestions.setShowedIndex} />
        ) : (
          <p className={styles.message}>{text("Follow other accounts and enjoy visiting their posts.")}</p>
        )}
      </div>
    </PullToRefresh>
  );
}

function SingleView({ index = 0, ...source }: PostListSource & { index?: number }) {
  const { parentEnvType: env, envObject, contentMetaData } = source;
  const tapped = contentMetaData?.[index]?.postId ?? "";
  const list = useOwnBloc(() => openPostList(source));
  const { type, items } = useBloc(list);
  const [inView] = useState(() => new Notifier(tapped));
  const posts = useShownPosts(items, env, inView);
  const place = useMemo(() => ({ env, envObject }), [env, envObject]);
  const layer = useContext(LayerContext);

  // The last post was deleted or taken off the list.
  const isUsedUp = items.length > 0 && posts.length === 0;
  useEffect(() => {
    if (isUsedUp) layer?.close();
  }, [isUsedUp, layer]);

  if (type === "Loading") return <Start />;
  if (type === "Retry") return <Retry onRetry={() => list.add({ type: "Fetch" })} />;
  if (items.length === 0) return <MissingPost />;
  if (isUsedUp) return null;
  const startIndex = Math.max(
    0,
    posts.findIndex(({ postId }) => postId === tapped),
  );
  return <FeedsListTavlo items={posts} list={list} place={place} inView={inView} startIndex={startIndex} />;
}

const Start = () => (
  <div className={styles.message}>
    <strong className={styles.name}>TAVLO</strong>
    <Spinner />
  </div>
);

const Retry = ({ onRetry }: { onRetry: () => void }) => (
  <div className={styles.message}>
    <PillButton filled onClick={onRetry}>
      {text("RETRY")}
    </PillButton>
  </div>
);
