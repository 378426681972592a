import IconEyeOff from "@tabler/icons-react/icons/IconEyeOff";
import { type ReactNode, useEffect, useEffectEvent, useRef } from "react";
import { selectSmallTileImageUrl } from "~/data/client/media-address";
import type { Post } from "~/data/posts/post";
import { mediaQualityChanged } from "~/data/settings/settings";
import { RemoteImage } from "../image/remote-image";
import { ContentTypeIcon } from "../small/content-type-icon";
import { text } from "../texts";
import { useNotifier } from "../use-notifier";
import styles from "./post-grid.module.css";
import { usePost } from "./use-post";

interface PostTileProps {
  post: Post;
  onOpen: () => void;
  /** Told each time that the tile comes into view. */
  onSeen?: (postId: string) => void;
  /** Blurs what the user has reported, or also what a blocked page has posted. */
  veil?: "reported" | "reportedOrBlocked";
  /** Shows instead of the picture, such as a playing video. */
  children?: ReactNode;
}

/** One post in a grid. */
export function PostTile({ post, onOpen, onSeen, veil, children }: PostTileProps) {
  const tile = useRef<HTMLButtonElement>(null);
  const { isReported } = usePost(post);
  useNotifier(mediaQualityChanged);
  const { page, title } = post.staticMetadata ?? {};
  const isVeiled = veil && (isReported || (veil === "reportedOrBlocked" && page?.hasBlockedByUser === true));
  const name = [page?.pageId, title?.slice(0, 80)].filter(Boolean).join(": ");

  const tellSeen = useEffectEvent(() => onSeen?.(post.postId));
  useEffect(() => {
    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)!.isIntersecting) tellSeen();
    });
    observer.observe(tile.current!);
    return () => observer.disconnect();
  }, []);

  return (
    <button
      ref={tile}
      type="button"
      className={styles.tile}
      aria-label={name || text("Post")}
      onClick={onOpen}
    >
      {children ?? <TilePicture post={post} />}
      {isVeiled && (
        <span className={styles.veil}>
          <IconEyeOff size={28} />
        </span>
      )}
      <ContentTypeIcon post={post} />
    </button>
  );
}

/** The picture of a post, or the still of its video. */
export function TilePicture({ post }: { post: Post }) {
  const { contents = [], preferContent, contentType } = post.staticMetadata ?? {};
  const content = contents[preferContent ?? 0] ?? contents[0];
  const isStill = contentType === "VIDEO" || content?.contentType === "VIDEO";
  const address = selectSmallTileImageUrl(isStill ? content?.thumbnail?.links : content?.links);
  return address && <RemoteImage url={address} fit="cover" />;
}
