import IconUsersPlus from "@tabler/icons-react/icons/IconUsersPlus";
import { useEffect, useMemo, useSyncExternalStore } from "react";
import { showFailure } from "~/core/toast";
import { onTheirWay } from "~/data/outbox/on-their-way";
import type { SeenIn } from "~/data/posts/seen-in";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { useIsSignedIn } from "~/ui/hooks/use-is-signed-in";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { PullToRefresh } from "~/ui/lists/pull-to-refresh";
import { later } from "~/ui/loading/later";
import { FailureNotice, Notice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { useShownPosts } from "~/ui/posts/use-shown-posts";
import styles from "./feed.module.css";
import { text } from "./first-texts";
import { HomeFeed } from "./home-feed";
import { PostPager } from "./post-pager";
import { Suggestions } from "./suggestions";
import { withSuggestions } from "./user-suggestions";

const home: SeenIn = { list: "FEED" };
const seenAt = () => home;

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

const UploadProgress = later(async () => (await import("../uploads/upload-progress")).UploadProgress);

/** What the user has handed over to be sent. Its code comes with the first upload. */
function Uploads() {
  const isNeeded = useSyncExternalStore(onTheirWay.listen, () => onTheirWay.value.length > 0);
  return isNeeded && <UploadProgress />;
}

const StoryStrip = later(async () => {
  const firstPost = document.querySelector<HTMLImageElement>("[data-post] img");
  await firstPost?.decode().catch(() => {});
  return (await import("../stories/story-strip")).StoryStrip;
});

/** Whose stories are up. The first post comes before them. */
const Stories = ({ round }: { round: number }) => useIsSignedIn() && <StoryStrip round={round} />;

function HomeFeedPosts() {
  const feed = useOwn(() => new HomeFeed());
  const { isLoaded, items, busy, failure, round } = useNotifier(feed.posts.state);
  const suggested = useNotifier(feed.suggestions.held);
  const { inView } = feed;
  const posts = useShownPosts(items, home.list, inView);
  const withUsers = useMemo(() => withSuggestions(posts, suggested), [posts, suggested]);
  const onUserShown = feed.suggestions.wasShown;
  const refresh = async () => {
    // A post that is just being sent joins the list as it is.
    if (onTheirWay.value.some(({ kind, state }) => kind.name === "post" && state.value.type === "sending"))
      return;
    const outcome = await feed.posts.refresh();
    if (!outcome.ok) showFailure(outcome);
  };

  if (failure && !isLoaded) {
    return <FailureNotice failure={failure} onRetry={() => void feed.posts.refresh()} />;
  }
  if (!isLoaded) {
    return (
      <div className={styles.start}>
        <strong>TAVLO</strong>
        <Spinner />
      </div>
    );
  }
  if (posts.length > 0) {
    const list = { items: withUsers, list: feed.posts, seenAt, inView };
    return (
      <PostPager {...list} onRefresh={() => void refresh()} onUserShown={onUserShown}>
        <Stories round={round} />
      </PostPager>
    );
  }
  return (
    <PullToRefresh onRefresh={() => void refresh()} isRefreshing={busy === "refreshing"}>
      <div className={styles.empty}>
        {suggested.users.length > 0 ? (
          <Suggestions suggestions={suggested.users} onShown={onUserShown} />
        ) : (
          <Notice Icon={IconUsersPlus} message={text("Follow other accounts and enjoy their posts here.")} />
        )}
        <Stories round={round} />
      </div>
    </PullToRefresh>
  );
}
