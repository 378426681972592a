import IconUsersPlus from "@tabler/icons-react/icons/IconUsersPlus";
import { useEffect, useMemo, useState } from "react";
import { Notifier } from "~/core/notifier";
import { text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import type { Place } from "~/data/api/post-repository";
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

/** What those have posted whom the user follows, with others to follow between the posts. */
export function HomeFeedScreen() {
  useEffect(() => sendAnalyticsEvent("feeds_screen"), []);
  return (
    <div className={styles.screen}>
      <HomeFeedPosts />
    </div>
  );
}

function HomeFeedPosts() {
  const feed = useOwnBloc(() => new HomeFeed());
  const { type, items, busy } = useBloc(feed.posts);
  const suggested = useNotifier(feed.suggestions.held);
  const [inView] = useState(() => new Notifier(""));
  const posts = useShownPosts(items, home.env, inView);
  const withUsers = useMemo(() => putSuggestListInList(posts, suggested), [posts, suggested]);
  const refresh = () => feed.posts.add({ type: "Refresh" });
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
    return <FeedsListTavlo {...list} onRefresh={refresh} onUserShown={onUserShown} />;
  }
  return (
    <PullToRefresh onRefresh={refresh} isRefreshing={busy === "refreshing"}>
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
