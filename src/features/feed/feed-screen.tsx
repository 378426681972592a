import { useEffect } from "react";
import { sendAnalyticsEvent } from "~/data/analytics";
import type { PostListSource } from "./create-post-list";
import styles from "./feed.module.css";
import { HomeView } from "./home-view";
import { SingleView } from "./single-view";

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
