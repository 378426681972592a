import IconPhotoFilled from "@tabler/icons-react/icons/IconPhotoFilled";
import IconTagFilled from "@tabler/icons-react/icons/IconTagFilled";
import { type ReactNode, useEffect, useSyncExternalStore } from "react";
import type { Content } from "~/data/posts/post";
import { slideShow } from "~/data/settings/slide-show";
import { MediaFrame } from "~/ui/media/media-frame";
import { useAddresses } from "~/ui/media/use-addresses";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import styles from "./media.module.css";

interface ImagePostItemProps {
  content: Content;
  isWatched: boolean;
  /** Addresses of the videos that may come next. */
  nextVideos: readonly string[];
  onNext: () => void;
  hasProducts: boolean;
  /** What lies on the picture. */
  children?: ReactNode;
}

const slideShowMs = 6000;

/** A picture in a post, or the still of a video that isn't to play. */
export function ImagePostItem(props: ImagePostItemProps) {
  const { content, isWatched, nextVideos, onNext, hasProducts, children } = props;
  const { picture } = useAddresses(content);
  const isRunning = useSyncExternalStore(slideShow.changed.listen, () => slideShow.isRunning);
  useVideoPlayer(null, nextVideos, isWatched);

  useEffect(() => {
    if (!isWatched || !isRunning) return;
    const timer = setInterval(onNext, slideShowMs);
    return () => clearInterval(timer);
  }, [isWatched, isRunning, onNext]);

  return (
    <div className={styles.page}>
      <MediaFrame content={content} picture={picture} />
      {children}
      {isWatched && (
        <span className={`${styles.mark} ${styles.brief}`}>
          {hasProducts ? <IconTagFilled size={22} /> : <IconPhotoFilled size={22} />}
        </span>
      )}
    </div>
  );
}
