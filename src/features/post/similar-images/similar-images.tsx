import { useEffect, useState } from "react";
import { Loading } from "~/core/loading";
import { addressesOf } from "~/data/client/media-address";
import { loadSimilarImages } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { ImageView } from "~/ui/image/image-view";
import { FailureNotice } from "~/ui/loading/notice";
import { Skeleton } from "~/ui/loading/skeleton";
import { go } from "~/ui/navigation/screens";
import { useShownPosts } from "~/ui/posts/use-shown-posts";
import { text } from "../texts";
import styles from "./similar-images.module.css";

const none: readonly Post[] = [];
const placeholders = Array.from({ length: 8 }, (_, index) => index);

/** Posts whose pictures look like one that the user has seen. The sheet rises once they are there. */
export function SimilarImages({ url, close }: { url: string; close: () => void }) {
  const found = useOwn(() => new Loading(() => loadSimilarImages(url)));
  const { value, failure } = useNotifier(found.state);
  const posts = useShownPosts(value?.items ?? none, "SIMILAR_IMAGE");
  const [isHigh, setHigh] = useState(false);
  useEffect(() => sendAnalyticsEvent("similar_image"), []);
  useEffect(() => setHigh(value !== null && value.items.length > 0), [value]);

  return (
    <div className={styles.panel} data-high={isHigh}>
      <header className={styles.head}>
        <button type="button" aria-label={text("Similar posts")} onClick={() => setHigh(!isHigh)} />
        <button type="button" onClick={close}>
          {text("Close")}
        </button>
      </header>
      {failure && <FailureNotice failure={failure} onRetry={() => void found.refresh()} />}
      {!value && !failure && (
        <div className={styles.placeholders}>
          {placeholders.map((index) => (
            <Skeleton key={index} radius={10} />
          ))}
        </div>
      )}
      {value && posts.length === 0 && <p className={styles.empty}>{text("No similar posts found.")}</p>}
      <Pictures posts={posts} />
    </div>
  );
}

/** In two columns, each picture as high as it needs. */
const Pictures = ({ posts }: { posts: readonly Post[] }) => (
  <div className={styles.columns}>
    {[0, 1].map((column) => (
      <div key={column}>
        {posts.map((post, index) => {
          const { contents = [], preferContent, page } = post.staticMetadata ?? {};
          const content = contents[preferContent ?? 0] ?? contents[0];
          const address = content && addressesOf(content).picture;
          if (index % 2 !== column || !address) return null;
          return (
            <button
              key={post.postId}
              type="button"
              aria-label={page?.pageId ?? text("Post")}
              style={{ aspectRatio: (content.displayWidth ?? 1) / (content.displayHeight || 1) }}
              onClick={() => void go("posts", { seenIn: { list: "SIMILAR_IMAGE" }, posts, index })}
            >
              <ImageView url={address} fit="cover" />
            </button>
          );
        })}
      </div>
    ))}
  </div>
);
