import { useEffect, useRef } from "react";
import type { Player } from "~/media/player";
import styles from "./play-progress.module.css";

/** How far a video has played, and how much of it has come. */
export function PlayProgress({ player }: { player: Player | null }) {
  const line = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!player) return;
    const { element } = player;
    const show = () => {
      const { currentTime, duration, buffered } = element;
      const loaded = buffered.length > 0 ? buffered.end(buffered.length - 1) : 0;
      line.current!.style.setProperty("--played", String(currentTime / duration || 0));
      line.current!.style.setProperty("--loaded", String(loaded / duration || 0));
    };
    show();
    const events = ["timeupdate", "progress", "seeked"];
    for (const event of events) element.addEventListener(event, show);
    return () => {
      for (const event of events) element.removeEventListener(event, show);
    };
  }, [player]);
  return <div ref={line} className={styles.line} />;
}
