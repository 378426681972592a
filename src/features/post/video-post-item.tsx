import IconAlertTriangle from "@tabler/icons-react/icons/IconAlertTriangle";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconVideoFilled from "@tabler/icons-react/icons/IconVideoFilled";
import { useEffect, useRef, useState } from "react";
import { volume } from "~/core/sound";
import { text } from "~/core/translations";
import { wait } from "~/core/wait";
import type { Content } from "~/data/models/post";
import { slideShow } from "~/data/slide-show";
import { onPaused } from "~/platform/life-cycle";
import { keepAwake } from "~/platform/wake-lock";
import { ExtendedImage } from "~/ui/image/extended-image";
import { Spinner } from "~/ui/loading/spinner";
import { PlayProgress } from "~/ui/media/play-progress";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { VideoView } from "~/ui/media/video-view";
import { useIsInterrupted } from "~/ui/navigation";
import { useNotifier } from "~/ui/use-notifier";
import styles from "./media.module.css";
import { addressesOf } from "./media-addresses";
import { MuteButton } from "./mute-button";

interface VideoPostItemProps {
  content: Content;
  /** The user looks at it. */
  isWatched: boolean;
  /** Addresses of the videos that may come next. */
  nextVideos: readonly string[];
  /** It is one of several pages. */
  isInAlbum: boolean;
  /** Called at its end, where something follows. */
  onNext: () => void;
}

/** A short video stays on its last picture until this long after its beginning. */
const shortestSeconds = 5;
const playsAlone = 2;

/** A video in a post: its still stands at once, and it plays while it is watched. */
export function VideoPostItem({ content, isWatched, nextVideos, isInAlbum, onNext }: VideoPostItemProps) {
  const [{ video, picture }] = useState(() => addressesOf(content));
  const { player, hasFailed, retry } = useVideoPlayer(video, nextVideos, isWatched);
  const [isPaused, setPaused] = useState(false);
  const loudness = useNotifier(volume);
  const isInterrupted = useIsInterrupted();
  const next = useRef(onNext);
  next.current = onNext;

  useEffect(() => {
    if (isWatched && isInterrupted) setPaused(true);
  }, [isWatched, isInterrupted]);

  useEffect(() => {
    if (!isWatched) return;
    const stop = onPaused(() => setPaused(true));
    return () => {
      stop();
      setPaused(false);
    };
  }, [isWatched]);

  useEffect(() => player?.setVolume(loudness), [player, loudness]);

  useEffect(() => {
    if (!player || !isWatched || isPaused) return;
    void player.play().then((plays) => plays || setPaused(true));
    const release = keepAwake();
    return () => {
      player.element.pause();
      release();
    };
  }, [player, isWatched, isPaused]);

  // From the beginning each time, and what its end leads to is off once the user has gone on.
  useEffect(() => {
    if (!player || !isWatched) return;
    const { element } = player;
    const left = new AbortController();
    let ends = 0;
    if (element.currentTime > 0) element.currentTime = 0;
    const end = async () => {
      await wait(Math.max(0, shortestSeconds - Math.floor(element.duration)), left.signal);
      if (left.signal.aborted) return;
      element.currentTime = 0;
      const goesOn = !slideShow.isHeld && (isInAlbum || slideShow.isRunning);
      if (!goesOn && !slideShow.isHeld && ++ends < playsAlone) return player.play();
      setPaused(true);
      if (goesOn) next.current();
    };
    element.addEventListener("ended", end, { signal: left.signal });
    return () => left.abort();
  }, [player, isWatched, isInAlbum]);

  return (
    <div className={styles.page}>
      {picture && <ExtendedImage url={picture} fit="contain" enableLoadState={false} />}
      <div className={styles.fill}>
        <VideoView player={player} isWatched={isWatched} />
      </div>
      <div className={styles.progress}>
        <PlayProgress player={isWatched ? player : null} />
      </div>
      <div className={styles.fill}>
        {hasFailed ? (
          <button type="button" className={styles.failure} onClick={retry}>
            <IconAlertTriangle size={40} />
            <span>{text("Something were wronge")}</span>
            <span>{text("Tap on screen to Retry getting video")}</span>
          </button>
        ) : (
          <button
            type="button"
            className={styles.touch}
            aria-label={text(isPaused ? "Play" : "Pause")}
            onClick={() => setPaused(!isPaused)}
          >
            {isWatched && !player && <Spinner />}
            {isWatched && player && isPaused && <IconPlayerPlayFilled size={80} className={styles.paused} />}
          </button>
        )}
      </div>
      {(!isWatched || isPaused) && <IconVideoFilled size={20} className={styles.mark} />}
      <MuteButton isWatched={isWatched} isPaused={isPaused} />
    </div>
  );
}
