import { useLayoutEffect, useRef } from "react";
import type { Player } from "~/media/player";
import styles from "./video-view.module.css";

/** Shows the picture of a player. Another view may have it meanwhile; `isWatched` takes it back. */
export function VideoView({ player, isWatched }: { player: Player | null; isWatched: boolean }) {
  const box = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const element = player?.element;
    if (element && (isWatched || !element.parentNode)) box.current!.replaceChildren(element);
  }, [player, isWatched]);
  return <div ref={box} className={styles.video} />;
}
