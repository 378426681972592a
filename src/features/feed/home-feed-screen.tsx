import IconUsersPlus from "@tabler/icons-react/icons/IconUsersPlus";
import { type ComponentType, useEffect, useMemo, useState, useSyncExternalStore } from "react";
import { listenToAll, Notifier } from "~/core/notifier";
import { text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import type { Place } from "~/data/api/post-repository";
import { uploads } from "~/data/uploads";
import { PullToRefresh } from "~/ui/lists/pull-to-refresh";
import { Spinner } from "~/ui/loading/spinner";
import { Notice, RetryNotice } from "~/ui/small/notice";
import { useBloc, useNotifier, useOwnBloc } from "~/ui/use-notifier";
import styles from "./feed.module.css";
import { FeedsListTavlo } from "./feeds-list-tavlo";
import { HomeFeed } from "./home-feed";
import { SuggestionFeed } from "./suggestion-feed";
import { useShownPosts } from "./use-shown-posts";
import { putSuggestListInList } from "./user-suggestions";

const home: Place = { env: "FEED" };
const placeOf = () => home;
const listenToUploads = listenToAll(uploads.post, uploads.story);

/** What those have posted whom the user follows, with others to follow between the posts. */
export function HomeFeedScreen() {
  useEffect(() => sendAnalyticsEvent("feeds_screen"), []);
  return (
    <div className={styles.screen}>
      <HomeFeedPosts />
      <Uploads />
    </div>
  );
}

/** What the user has handed over to be sent. Its code comes with the first upload. */
function Uploads() {
  const isNeeded = useSyncExternalStore(
    listenToUploads,
    () => uploads.post.value !== null || uploads.story.value !== null,
  );
  const [Progress, setProgress] = useState<ComponentType | null>(null);
  useEffect(() => {
    if (!isNeeded) return;
    import("../uploads/upload-progress").then(
      ({ UploadProgress }) => setProgress(() => UploadProgress),
      reportError,
    );
  }, [isNeeded]);
  return Progress && <Progress />;
}

function HomeFeedPosts() {
  const feed = useOwnBloc(() => new HomeFeed());
  const { type, items, busy } = useBloc(feed.posts);
  const suggested = useNotifier(feed.suggestions.held);
  const [inView] = useState(() => new Notifier(""));
  const posts = useShownPosts(items, home.env, inView);
  const withUsers = useMemo(() => putSuggestListInList(posts, suggested), [posts, suggested]);
  const refresh = () => feed.posts.add({ type: "Refresh" });
  // A post that is just being sent joins the list as it is.
  const pull = () => uploads.post.value?.state.value.type === "sending" || refresh();
  const onUserShown = feed.suggestions.setShowedIndex;

  if (type === "Loading") {
    return (
      <div className={styles.start}>
        <strong>TAVLO</strong>
        <Spinner />
      </div>
    );
  }
  if (type === "Retry") return <RetryNotice onRetry={refresh} />;
  if (posts.length > 0) {
    const list = { items: withUsers, list: feed.posts, placeOf, inView };
    return <FeedsListTavlo {...list} onRefresh={pull} onUserShown={onUserShown} />;
  }
  return (
    <PullToRefresh onRefresh={pull} isRefreshing={busy === "refreshing"}>
      <div className={styles.empty}>
        {suggested.users.length > 0 ? (
          <SuggestionFeed suggestions={suggested.users} onShown={onUserShown} />
        ) : (
          <Notice
            Icon={IconUsersPlus}
            message={text("Follow other accounts and enjoy visiting their posts.")}
          />
        )}
      </div>
    </PullToRefresh>
  );
}
