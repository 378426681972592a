import { useEffect, useRef } from "react";
import type { Player } from "~/media/player";
import styles from "./play-progress.module.css";

/** How far a video has played, and how much of it has come. */
export function PlayProgress({ player }: { player: Player | null }) {
  const played = useRef<HTMLElement>(null);
  const loaded = useRef<HTMLElement>(null);
  useEffect(() => {
    if (!player) return;
    const { element } = player;
    // The line runs by itself until something stops the video: moving it at every step would cost each frame.
    let run: Animation | undefined;
    const showPlayed = () => {
      const { currentTime, duration, paused, readyState } = element;
      const share = currentTime / duration || 0;
      run?.cancel();
      played.current!.style.transform = `scaleX(${share})`;
      if (paused || readyState < element.HAVE_FUTURE_DATA) return;
      run = played.current!.animate([{ transform: `scaleX(${share})` }, { transform: "scaleX(1)" }], {
        duration: (duration - currentTime) * 1000,
        fill: "forwards",
      });
    };
    const showLoaded = () => {
      const { buffered, duration } = element;
      const end = buffered.length > 0 ? buffered.end(buffered.length - 1) : 0;
      loaded.current!.style.transform = `scaleX(${end / duration || 0})`;
    };
    showPlayed();
    showLoaded();
    const changes = ["playing", "pause", "waiting", "seeked"];
    for (const change of changes) element.addEventListener(change, showPlayed);
    element.addEventListener("progress", showLoaded);
    return () => {
      run?.cancel();
      for (const change of changes) element.removeEventListener(change, showPlayed);
      element.removeEventListener("progress", showLoaded);
    };
  }, [player]);
  return (
    <div className={styles.line}>
      <i ref={loaded} />
      <i ref={played} />
    </div>
  );
}
