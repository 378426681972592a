import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { selectBigTileImageUrl, selectBigTileVideoUrl } from "~/data/client/media-address";
import type { Post } from "~/data/posts/post";
import type { Player } from "~/media/player";
import { players } from "~/media/players";
import { RemoteImage } from "../image/remote-image";
import { VideoView } from "../media/video-view";
import { useIsInView } from "../navigation";
import styles from "./post-grid.module.css";

/** What a tile of four times the usual size holds: the picture in a better quality, or the video, playing silently. */
export function LargeTile({ post }: { post: Post }) {
  const { contents = [], preferContent } = post.staticMetadata ?? {};
  const content = contents[preferContent ?? 0] ?? contents[0];
  const isVideo = content?.contentType === "VIDEO" || post.staticMetadata?.contentType === "VIDEO";
  const still = selectBigTileImageUrl(isVideo ? content?.thumbnail?.links : content?.links);
  const video = isVideo ? selectBigTileVideoUrl(content?.links) : null;
  return (
    <>
      {still && <RemoteImage url={still} fit="cover" />}
      {video && <PlayingVideo url={video} />}
    </>
  );
}

/** Plays while all of it is in view; until then what lies under it shows. */
function PlayingVideo({ url }: { url: string }) {
  const place = useRef<HTMLSpanElement>(null);
  const isScreenInView = useIsInView();
  const [isWhole, setWhole] = useState(false);
  const isWatched = isScreenInView && isWhole;
  const player = useSyncExternalStore(players.changed.listen, () =>
    isWatched ? players.playerOf(url) : null,
  );

  useEffect(() => {
    // Rounding may keep a tile that is all there just below the whole.
    const observer = new IntersectionObserver(
      ([entry]) => setWhole(entry!.isIntersecting && entry!.intersectionRatio > 0.99),
      { threshold: [0, 0.99, 1] },
    );
    observer.observe(place.current!);
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    if (!isWatched) return;
    void players.enterTile(url);
    return () => void players.leaveTile(url);
  }, [url, isWatched]);

  useEffect(() => (player ? playSilently(player) : undefined), [player]);

  return (
    <span ref={place} className={styles.video} data-fit={player ? fitOf(player) : undefined}>
      {player && <VideoView player={player} isWatched />}
    </span>
  );
}

function playSilently(player: Player): () => void {
  const { element } = player;
  player.setVolume(0);
  element.loop = true;
  void player.play();
  return () => {
    element.pause();
    element.loop = false;
  };
}

/** A video that is nearly square fills the tile; one that would lose much of its picture is shown whole. */
function fitOf({ element }: Player): "cover" | "contain" {
  const ratio = element.videoWidth / element.videoHeight;
  return ratio > 0.6 && ratio < 1.4 ? "cover" : "contain";
}
