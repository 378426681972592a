import IconBookmarkFilled from "@tabler/icons-react/icons/IconBookmarkFilled";
import IconEye from "@tabler/icons-react/icons/IconEye";
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import IconMessageCircleFilled from "@tabler/icons-react/icons/IconMessageCircleFilled";
import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import { type ReactNode, useContext, useEffect } from "react";
import { showToast } from "~/core/toast";
import { isPersian, localDigits, type TextKey, text } from "~/core/translations";
import type { InsightsPost } from "~/data/models/insight";
import type { ContentMetadata } from "~/data/models/post";
import { isOnline } from "~/platform/device";
import { ExtendedImage } from "~/ui/image/extended-image";
import { PullToRefresh } from "~/ui/lists/pull-to-refresh";
import { Skeleton } from "~/ui/loading/skeleton";
import { LayerContext } from "~/ui/navigation";
import { usePost } from "~/ui/posts/use-post";
import { RetryNotice } from "~/ui/small/notice";
import { TavloAppBar } from "~/ui/small/tavlo-app-bar";
import { TavloSafeArea } from "~/ui/small/tavlo-safe-area";
import { useBloc, useOwnBloc } from "~/ui/use-notifier";
import { addressesOf } from "../media-addresses";
import { BarChart } from "./bar-chart";
import styles from "./insights.module.css";
import { PieChartWidget } from "./pie-chart-widget";
import { PostInsightBloc } from "./post-insight-bloc";

/** How the user's own post is seen. */
export function PostInsights({ post }: { post: ContentMetadata }) {
  const layer = useContext(LayerContext);
  const bloc = useOwnBloc(() => new PostInsightBloc(post.postId));
  const state = useBloc(bloc);
  const fetch = () => bloc.add({ type: "FetchPostInsight" });
  useEffect(() => bloc.add({ type: "FetchPostInsight" }), [bloc]);
  return (
    <TavloSafeArea>
      <TavloAppBar title={text("Post Insights")} onBack={layer?.close} />
      {state.type === "PostInsightLoading" && (
        <div className={styles.insight} role="progressbar" aria-label={text("Loading")}>
          <Skeleton width="20vh" height="20vh" />
          {[0, 1].map((index) => (
            <section key={index}>
              <Skeleton width={100} height={18} />
              <Skeleton height="36vh" />
            </section>
          ))}
        </div>
      )}
      {state.type === "PostInsightRetry" && <RetryNotice onRetry={fetch} />}
      {state.type === "PostInsightLoaded" && (
        <PullToRefresh
          isRefreshing={false}
          onRefresh={() =>
            isOnline() ? fetch() : showToast(text("Check your Internet Connection"), { place: "bottom" })
          }
        >
          <Insight post={post} insight={state.insight} />
        </PullToRefresh>
      )}
    </TavloSafeArea>
  );
}

function Insight({ post, insight }: { post: ContentMetadata; insight: InsightsPost }) {
  const { likeCount, commentCount, repostCount } = usePost(post);
  const { amountByAction, viewByContext, viewByUser } = insight;
  const first = post.staticMetadata?.contents[0];
  const repostLikes = Math.max(0, post.dynamicMetadata?.repostLikeCount ?? 0);
  const counters = [
    ["Visits", IconEye, amountByAction?.view],
    ["Likes", IconHeartFilled, likeCount + repostLikes],
    ["Comments", IconMessageCircleFilled, commentCount],
    ["Reposted", IconRepeat, repostCount],
    ["Saved", IconBookmarkFilled, amountByAction?.save],
    ["Shared", IconShare3, amountByAction?.share],
  ] as const;
  return (
    <div className={styles.insight}>
      {first && (
        <div className={styles.picture}>
          <ExtendedImage url={addressesOf(first).picture ?? ""} fit="contain" />
        </div>
      )}
      <dl className={styles.counters}>
        {counters.map(([name, Icon, count]) => (
          <div key={name}>
            <Icon size={24} aria-hidden />
            <dt>{text(name)}</dt>
            <dd>{localDigits(count ?? 0)}</dd>
          </div>
        ))}
      </dl>
      <Section title="Impressions">
        {viewByContext && (amountByAction?.view ?? 0) > 0 && <BarChart viewByContext={viewByContext} />}
      </Section>
      <Section title="Reach">
        {viewByUser && viewByUser.loggedIn + viewByUser.unknown > 0 && (
          <PieChartWidget viewByUser={viewByUser} />
        )}
      </Section>
    </div>
  );
}

const Section = ({ title, children }: { title: TextKey; children: ReactNode }) => (
  <section dir={isPersian() ? "rtl" : "ltr"}>
    <h2>{text(title)}</h2>
    {children || <p>{text("Empty")}</p>}
  </section>
);
