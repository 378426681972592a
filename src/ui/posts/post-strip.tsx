import type { Post } from "~/data/posts/post";
import { Skeleton } from "../loading/skeleton";
import { text } from "../texts";
import styles from "./post-strip.module.css";
import { TilePicture } from "./post-tile";
import { useShownPosts } from "./use-shown-posts";

const most = 3;
const places = Array.from({ length: most }, (_, place) => place);

/** A taste of some posts, within a row that leads to all of them. */
export const PostStrip = ({ posts }: { posts: readonly Post[] }) => (
  <span className={styles.strip}>
    {useShownPosts(posts, "NULL")
      .slice(0, most)
      .map((post) => (
        <span key={post.postId}>
          <TilePicture post={post} />
        </span>
      ))}
  </span>
);

/** Stands for rows with such posts. */
export const PostStripRows = () => (
  <div className={styles.placeholders} role="progressbar" aria-label={text("Loading")}>
    {[...places, ...places].map((_, row) => (
      <div key={row}>
        <Skeleton width={120} height={22} />
        <span className={styles.strip}>
          {places.map((place) => (
            <span key={place}>
              <Skeleton height="100%" width="100%" />
            </span>
          ))}
        </span>
      </div>
    ))}
  </div>
);
