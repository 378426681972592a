import { type ReactNode, useEffect, useMemo, useSyncExternalStore } from "react";
import type { Content } from "~/data/models/post";
import { slideShow } from "~/data/slide-show";
import { ExtendedImage } from "~/ui/image/extended-image";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import styles from "./media.module.css";
import { addressesOf, isTall } from "./media-addresses";

interface ImagePostItemProps {
  content: Content;
  isWatched: boolean;
  /** Addresses of the videos that may come next. */
  nextVideos: readonly string[];
  onNext: () => void;
  /** What lies on the picture. */
  children?: ReactNode;
}

const slideShowMs = 6000;

/** A picture in a post, or the still of a video that isn't to play. */
export function ImagePostItem({ content, isWatched, nextVideos, onNext, children }: ImagePostItemProps) {
  const { picture } = useMemo(() => addressesOf(content), [content]);
  const isRunning = useSyncExternalStore(slideShow.changed.listen, () => slideShow.isRunning);
  useVideoPlayer(null, nextVideos, isWatched);

  useEffect(() => {
    if (!isWatched || !isRunning) return;
    const timer = setInterval(onNext, slideShowMs);
    return () => clearInterval(timer);
  }, [isWatched, isRunning, onNext]);

  return (
    <div className={styles.page}>
      <div className={styles.shape} data-tall={isTall(content)}>
        {picture && <ExtendedImage url={picture} />}
      </div>
      {children}
    </div>
  );
}
