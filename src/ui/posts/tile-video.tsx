import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { Notifier } from "~/core/notifier";
import { selectBigTileImageUrl, selectBigTileVideoUrl } from "~/data/client/media-address";
import type { Content } from "~/data/posts/post";
import { players } from "~/media/players";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { useNotifier } from "../hooks/use-notifier";
import { RemoteImage } from "../image/remote-image";
import { VideoView } from "../media/video-view";
import { isCalm } from "../motion/animate";
import { useIsInView } from "../navigation/navigation";
import styles from "./post-grid.module.css";

/** Whoever wants no motion has it only on asking for it. */
export const tilesPlay = new Notifier(!isCalm());

/** A tile that only passes by needs no player. */
const restMs = 200;

/** The video of a large tile. It plays without sound while the whole tile is in view; of several, the first one. */
export function TileVideo({ content }: { content: Content }) {
  const { links, thumbnail } = content;
  const video = selectBigTileVideoUrl(links);
  const still = selectBigTileImageUrl(thumbnail?.links);
  const box = useRef<HTMLDivElement>(null);
  const isWhole = useIsWhole(box);
  const plays = useNotifier(tilesPlay);
  const isWatched = useIsInView() && isWhole && plays;
  const player = useSyncExternalStore(players.changed.listen, () =>
    isWatched ? players.playerOf(video) : null,
  );

  useEffect(() => {
    if (!video || !isWatched) return;
    const rest = setTimeout(() => void players.enterTile(video), restMs);
    return () => {
      clearTimeout(rest);
      void players.leaveTile(video);
    };
  }, [video, isWatched]);

  useEffect(() => {
    if (!player) return;
    const { element } = player;
    player.setVolume(0);
    element.loop = true;
    void player.play();
    const stops = [onPaused(() => element.pause()), onResumed(() => void player.play())];
    return () => {
      for (const stop of stops) stop();
      element.pause();
      // The post itself may go on with the same player.
      element.loop = false;
    };
  }, [player]);

  const shape = (thumbnail?.displayWidth || 1) / (thumbnail?.displayHeight || 1);
  const isFramed = shape <= 0.6 || shape >= 1.4;
  return (
    <div ref={box} className={styles.video} data-framed={isFramed || undefined}>
      {still && <RemoteImage url={still} fit="cover" />}
      {still && isFramed && <RemoteImage url={still} fit="contain" />}
      {player && <VideoView player={player} isWatched />}
    </div>
  );
}

function useIsWhole(element: React.RefObject<Element | null>): boolean {
  const [isWhole, setWhole] = useState(false);
  useEffect(() => {
    // Sizes are no whole pixels, so a whole tile may seem to lack a little.
    const nearlyWhole = 0.99;
    const observer = new IntersectionObserver(
      (entries) => setWhole(entries.at(-1)!.intersectionRatio >= nearlyWhole),
      { threshold: nearlyWhole },
    );
    observer.observe(element.current!);
    return () => observer.disconnect();
  }, [element]);
  return isWhole;
}
