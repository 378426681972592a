import IconBookmarkFilled from "@tabler/icons-react/icons/IconBookmarkFilled";
import IconEye from "@tabler/icons-react/icons/IconEye";
import IconHeartFilled from "@tabler/icons-react/icons/IconHeartFilled";
import IconMessageCircleFilled from "@tabler/icons-react/icons/IconMessageCircleFilled";
import IconRepeat from "@tabler/icons-react/icons/IconRepeat";
import IconShare3 from "@tabler/icons-react/icons/IconShare3";
import type { ReactNode } from "react";
import { Loading } from "~/core/loading";
import { isPersian, localDigits } from "~/core/translations";
import { addressesOf } from "~/data/client/media-address";
import { type InsightsPost, loadInsights } from "~/data/posts/insight";
import type { Post } from "~/data/posts/post";
import { useOwn } from "~/ui/hooks/use-notifier";
import { ImageView } from "~/ui/image/image-view";
import { Skeleton } from "~/ui/loading/skeleton";
import { Loaded, Screen } from "~/ui/navigation/screen";
import { usePost } from "~/ui/posts/use-post";
import { text } from "../texts";
import { BarChart } from "./bar-chart";
import styles from "./insights.module.css";
import { PieChart } from "./pie-chart";

/** How the user's own post is seen. */
export function PostInsights({ post }: { post: Post }) {
  const insights = useOwn(() => new Loading(() => loadInsights(post.postId)));
  return (
    <Screen title={text("Post insights")}>
      <Loaded loading={insights} placeholder={<Placeholder />}>
        {(loaded) => <Insights post={post} insights={loaded} />}
      </Loaded>
    </Screen>
  );
}

const Placeholder = () => (
  <div className={styles.insights} role="progressbar" aria-label={text("Loading")}>
    <Skeleton width="20vh" height="20vh" />
    {[0, 1].map((index) => (
      <section key={index}>
        <Skeleton width={100} height={18} />
        <Skeleton height="36vh" />
      </section>
    ))}
  </div>
);

function Insights({ post, insights }: { post: Post; insights: InsightsPost }) {
  const { likeCount, commentCount, repostCount } = usePost(post);
  const { amountByAction, viewByContext, viewByUser } = insights;
  const first = post.staticMetadata?.contents[0];
  const repostLikes = Math.max(0, post.dynamicMetadata?.repostLikeCount ?? 0);
  const counters = [
    [text("Visits"), IconEye, amountByAction?.view],
    [text("Likes"), IconHeartFilled, likeCount + repostLikes],
    [text("Comments"), IconMessageCircleFilled, commentCount],
    [text("Reposts"), IconRepeat, repostCount],
    [text("Saved"), IconBookmarkFilled, amountByAction?.save],
    [text("Shares"), IconShare3, amountByAction?.share],
  ] as const;
  return (
    <div className={styles.insights}>
      {first && (
        <div className={styles.picture}>
          <ImageView url={addressesOf(first).picture ?? ""} fit="contain" />
        </div>
      )}
      <dl className={styles.counters}>
        {counters.map(([name, Icon, count]) => (
          <div key={name}>
            <Icon size={24} aria-hidden />
            <dt>{name}</dt>
            <dd>{localDigits(count ?? 0)}</dd>
          </div>
        ))}
      </dl>
      <Section title={text("Where it was seen")}>
        {viewByContext && (amountByAction?.view ?? 0) > 0 && <BarChart viewByContext={viewByContext} />}
      </Section>
      <Section title={text("Who saw it")}>
        {viewByUser && viewByUser.loggedIn + viewByUser.unknown > 0 && <PieChart viewByUser={viewByUser} />}
      </Section>
    </div>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section dir={isPersian() ? "rtl" : "ltr"}>
    <h2>{title}</h2>
    {children || <p>{text("Nothing here yet")}</p>}
  </section>
);
