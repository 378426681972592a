import IconEyeOff from "@tabler/icons-react/icons/IconEyeOff";
import { type ReactNode, useEffect, useRef } from "react";
import { mediaQualityChanged } from "~/core/app-notifiers";
import { text } from "~/core/translations";
import { selectSmallTileImageUrl } from "~/data/media-address";
import type { ContentMetadata } from "~/data/models/post";
import { RemoteImage } from "../image/remote-image";
import { ContentTypeIcon } from "../small/content-type-icon";
import { useNotifier } from "../use-notifier";
import styles from "./post-grid.module.css";
import { usePost } from "./use-post";

interface PostTileProps {
  post: ContentMetadata;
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

  const seen = useRef(onSeen);
  seen.current = onSeen;
  useEffect(() => {
    const observer = new IntersectionObserver((entries) => {
      if (entries.at(-1)!.isIntersecting) seen.current?.(post.postId);
    });
    observer.observe(tile.current!);
    return () => observer.disconnect();
  }, [post.postId]);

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
export function TilePicture({ post }: { post: ContentMetadata }) {
  const { contents = [], preferContent, contentType } = post.staticMetadata ?? {};
  const content = contents[preferContent ?? 0] ?? contents[0];
  const isStill = contentType === "VIDEO" || content?.contentType === "VIDEO";
  const address = selectSmallTileImageUrl(isStill ? content?.thumbnail?.links : content?.links);
  return address && <RemoteImage url={address} fit="cover" />;
}
