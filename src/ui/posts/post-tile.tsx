import IconEyeOff from "@tabler/icons-react/icons/IconEyeOff";
import { memo, useSyncExternalStore } from "react";
import { listenToAll } from "~/core/notifier";
import { selectBigTileImageUrl, selectSmallTileImageUrl } from "~/data/client/media-address";
import { relationChanged } from "~/data/people/relations";
import { isOfBlockedPage, isReported } from "~/data/posts/content-filter";
import type { Post } from "~/data/posts/post";
import { postChanged } from "~/data/posts/posts";
import { mediaQualityChanged } from "~/data/settings/media-quality";
import { useNotifier } from "../hooks/use-notifier";
import { RemoteImage } from "../image/remote-image";
import { text } from "../texts";
import { ContentTypeIcon } from "./content-type-icon";
import styles from "./post-grid.module.css";
import { TileVideo } from "./tile-video";

const listenToMarks = listenToAll(postChanged, relationChanged);

interface PostTileProps {
  post: Post;
  /** A video plays on it. */
  isLarge?: boolean;
  onOpen: (post: Post) => void;
}

/** One post in a grid. Where a list keeps what the user has reported or blocked, a veil lies over it. */
export const PostTile = memo(function PostTile({ post, isLarge = false, onOpen }: PostTileProps) {
  useNotifier(mediaQualityChanged);
  const { page, title } = post.staticMetadata ?? {};
  const isVeiled = useSyncExternalStore(listenToMarks, () => isReported(post) || isOfBlockedPage(post));
  const name = [page?.pageId, title?.slice(0, 80)].filter(Boolean).join(": ");
  const plays = isLarge && !isVeiled && contentOf(post)?.contentType === "VIDEO";
  return (
    <button
      type="button"
      className={styles.tile}
      data-tile={post.postId}
      data-large={isLarge || undefined}
      aria-label={name || text("Post")}
      onClick={() => onOpen(post)}
    >
      {plays ? <TileVideo content={contentOf(post)!} /> : <TilePicture post={post} isLarge={isLarge} />}
      {isVeiled && (
        <span className={styles.veil}>
          <IconEyeOff size={28} />
        </span>
      )}
      <ContentTypeIcon post={post} />
    </button>
  );
});

function contentOf({ staticMetadata }: Post) {
  const { contents = [], preferContent } = staticMetadata ?? {};
  return contents[preferContent ?? 0] ?? contents[0];
}

/** The picture of a post, or the still of its video. */
export function TilePicture({ post, isLarge = false }: { post: Post; isLarge?: boolean }) {
  const content = contentOf(post);
  const isStill = post.staticMetadata?.contentType === "VIDEO" || content?.contentType === "VIDEO";
  const select = isLarge ? selectBigTileImageUrl : selectSmallTileImageUrl;
  const address = select(isStill ? content?.thumbnail?.links : content?.links);
  return address && <RemoteImage url={address} fit="cover" />;
}
