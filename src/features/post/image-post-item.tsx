import { useEffect, useState, useSyncExternalStore } from "react";
import type { Content } from "~/data/models/post";
import { slideShow } from "~/data/slide-show";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { addressesOf } from "./media-addresses";
import styles from "./post-item.module.css";

interface ImagePostItemProps {
  content: Content;
  isWatched: boolean;
  /** Addresses of the videos that may come next. */
  nextVideos: readonly string[];
  onNext: () => void;
}

const slideShowMs = 6000;

/** A picture in a post. */
export function ImagePostItem({ content, isWatched, nextVideos, onNext }: ImagePostItemProps) {
  const [{ picture }] = useState(() => addressesOf(content));
  const isRunning = useSyncExternalStore(slideShow.changed.listen, () => slideShow.isRunning);
  useVideoPlayer(null, nextVideos, isWatched);

  useEffect(() => {
    if (!isWatched || !isRunning) return;
    const timer = setInterval(onNext, slideShowMs);
    return () => clearInterval(timer);
  }, [isWatched, isRunning, onNext]);

  return <div className={styles.media}>{picture && <img src={picture} alt="" draggable={false} />}</div>;
}
