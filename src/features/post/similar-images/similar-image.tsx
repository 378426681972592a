import { useEffect, useState } from "react";
import { PagedListBloc } from "~/core/paged-list";
import { text } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/analytics";
import { similarImageRepository } from "~/data/api/similar-image-repository";
import type { ContentMetadata } from "~/data/models/post";
import { openPostsFrom } from "~/ui/destinations";
import { ExtendedImage } from "~/ui/image/extended-image";
import { Skeleton } from "~/ui/loading/skeleton";
import { useRemainingPosts } from "~/ui/posts/use-post";
import { RetryNotice } from "~/ui/small/notice";
import { useBloc, useOwnBloc } from "~/ui/use-notifier";
import { postKey, takePage } from "../../feed/take-posts";
import { addressesOf } from "../media-addresses";
import styles from "./similar-image.module.css";

const placeholders = Array.from({ length: 8 }, (_, index) => index);

/** Posts whose pictures look like one that the user has seen. The sheet rises once they are there. */
export function SimilarImage({ url, close }: { url: string; close: () => void }) {
  const list = useOwnBloc(
    () =>
      new PagedListBloc({
        url,
        keyOf: postKey,
        load: async (address) => takePage(await similarImageRepository.getSimilarImage(address)),
      }),
  );
  const { type, items } = useBloc(list);
  const posts = useRemainingPosts(items);
  const [isHigh, setHigh] = useState(false);
  useEffect(() => sendAnalyticsEvent("similar_image"), []);
  useEffect(() => setHigh(type === "Loaded" && items.length > 0), [type, items]);

  return (
    <div className={styles.panel} data-high={isHigh}>
      <header className={styles.head}>
        <button type="button" aria-label={text("Similar posts")} onClick={() => setHigh(!isHigh)} />
        <button type="button" onClick={close}>
          {text("Close")}
        </button>
      </header>
      {type === "Retry" && <RetryNotice onRetry={() => list.add({ type: "Fetch" })} />}
      {type === "Loading" && (
        <div className={styles.placeholders}>
          {placeholders.map((index) => (
            <Skeleton key={index} radius={10} />
          ))}
        </div>
      )}
      {type === "Loaded" && posts.length === 0 && (
        <p className={styles.empty}>{text("There is nothing is show")}</p>
      )}
      {type === "Loaded" && <Pictures posts={posts} />}
    </div>
  );
}

/** In two columns, each picture as high as it needs. */
const Pictures = ({ posts }: { posts: readonly ContentMetadata[] }) => (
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
              onClick={() => void openPostsFrom(posts, index, { envType: "SIMILAR_IMAGE" })}
            >
              <ExtendedImage url={address} fit="cover" />
            </button>
          );
        })}
      </div>
    ))}
  </div>
);
