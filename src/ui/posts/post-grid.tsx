import { type ReactNode, useCallback, useLayoutEffect, useRef } from "react";
import { postKey } from "~/data/posts/load-posts";
import type { Post } from "~/data/posts/post";
import { KeyButton } from "../buttons/key-button";
import { useNotifier } from "../hooks/use-notifier";
import { useSeen } from "../lists/use-seen";
import { VirtualRows } from "../lists/virtual-rows";
import { text } from "../texts";
import styles from "./post-grid.module.css";
import { PostTile } from "./post-tile";
import { columns, type GridLayout, largeTileIn } from "./tile-places";
import { tilesPlay } from "./tile-video";

export interface PostGridProps {
  posts: readonly Post[];
  layout?: GridLayout;
  /** Gets the posts, and the place of the tapped one among them. */
  onOpen: (posts: readonly Post[], index: number) => void;
  /** Told of each post that comes into view. */
  onSeen?: (postId: string) => void;
}

/** Posts as square tiles, three in a row. Lists that come page by page have `PostListView`. */
export function PostGrid({ posts, layout = "even", onOpen, onSeen }: PostGridProps) {
  /** Each is known by its first post: so the reader stays there when whole rows come before it. */
  const rows = posts.filter((_, index) => index % columns === 0);

  // Tiles stay as they are when others come.
  const latest = useRef({ posts, onOpen });
  useLayoutEffect(() => {
    latest.current = { posts, onOpen };
  });
  const open = useCallback((post: Post) => {
    const { posts, onOpen } = latest.current;
    onOpen(posts, posts.indexOf(post));
  }, []);

  const plays = useNotifier(tilesPlay);
  return (
    <>
      {layout !== "even" && (
        <KeyButton
          name={plays ? text("Pause videos") : text("Play videos")}
          onClick={() => tilesPlay.set(!plays)}
        />
      )}
      <VirtualRows rows={rows} keyOf={postKey}>
        {(_, row) => {
          const start = row * columns;
          const inRow = posts.slice(start, start + columns);
          const large = largeTileIn(layout, posts, start);
          return (
            <Row posts={inRow} onSeen={onSeen}>
              {inRow.map((post, place) => (
                <PostTile key={post.postId} post={post} isLarge={place === large} onOpen={open} />
              ))}
            </Row>
          );
        }}
      </VirtualRows>
    </>
  );
}

interface RowProps extends Pick<PostGridProps, "posts" | "onSeen"> {
  children: ReactNode;
}

function Row({ posts, onSeen, children }: RowProps) {
  const ids = posts.map(({ postId }) => postId);
  const tellSeen = () => {
    for (const id of ids) onSeen?.(id);
  };
  // A refresh brings other posts into the rows that stand there.
  const row = useSeen<HTMLDivElement>(onSeen && tellSeen, ids.join());
  return (
    <div ref={row} className={styles.row}>
      {children}
    </div>
  );
}
