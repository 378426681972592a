import { type ReactNode, useEffect, useState, useSyncExternalStore } from "react";
import type { Content } from "~/data/models/post";
import { slideShow } from "~/data/slide-show";
import { ExtendedImage } from "~/ui/image/extended-image";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import styles from "./media.module.css";
import { addressesOf } from "./media-addresses";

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
  const [{ picture }] = useState(() => addressesOf(content));
  const isRunning = useSyncExternalStore(slideShow.changed.listen, () => slideShow.isRunning);
  useVideoPlayer(null, nextVideos, isWatched);

  useEffect(() => {
    if (!isWatched || !isRunning) return;
    const timer = setInterval(onNext, slideShowMs);
    return () => clearInterval(timer);
  }, [isWatched, isRunning, onNext]);

  return (
    <div className={styles.page}>
      {picture && <ExtendedImage url={picture} fit="contain" />}
      {children}
    </div>
  );
}
