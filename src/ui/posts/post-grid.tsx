import type { ReactNode } from "react";
import type { Post } from "~/data/posts/post";
import { VirtualRows } from "../lists/virtual-rows";
import styles from "./post-grid.module.css";
import { PostTile } from "./post-tile";
import { useRemainingPosts } from "./use-post";

interface PostGridProps {
  posts: readonly Post[];
  /** Gets the posts on show, without deleted ones, and the place of the tapped one among them. */
  onOpen: (posts: readonly Post[], index: number) => void;
  onSeen?: (postId: string) => void;
  veil?: "reported" | "reportedOrBlocked";
  /** Makes the first of many tiles four times as large; it may hold something else than the picture. */
  firstTile?: (post: Post) => ReactNode;
}

const columns = 3;
/** Fewer posts than this make no good frame for a large one. */
const leastWithLarge = 7;

/** Posts as square tiles, three in a row. */
export function PostGrid({ posts, onOpen, firstTile, ...tile }: PostGridProps) {
  const shown = useRemainingPosts(posts);
  const hasLarge = firstTile !== undefined && shown.length >= leastWithLarge;
  const rows = Array.from({ length: Math.ceil(shown.length / columns) }, (_, row) => row * columns);
  return (
    <VirtualRows rows={rows} keyOf={(start) => shown[start]!.postId}>
      {(start) => (
        <div className={`${styles.row} ${hasLarge && start === 0 ? styles.large : ""}`}>
          {shown.slice(start, start + columns).map((post, place) => (
            <PostTile key={post.postId} {...tile} post={post} onOpen={() => onOpen(shown, start + place)}>
              {hasLarge && start + place === 0 ? firstTile(post) : undefined}
            </PostTile>
          ))}
        </div>
      )}
    </VirtualRows>
  );
}
