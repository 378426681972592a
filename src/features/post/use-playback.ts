import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from "react";
import { wait } from "~/core/wait";
import { slideShow } from "~/data/settings/slide-show";
import type { Player } from "~/media/player";
import { onPaused } from "~/platform/life-cycle";
import { usePlaying } from "~/ui/media/use-playing";
import { isCalm } from "~/ui/motion/animate";
import { useIsInterrupted } from "~/ui/navigation/navigation";

/** A shorter video stays on its last picture until this long after its beginning. */
const shortestSeconds = 5;
/** How often a video plays that nothing follows. */
const playsAlone = 2;

interface Playback {
  isWatched: boolean;
  /** Another page of the album follows. */
  isInAlbum: boolean;
  onNext: () => void;
}

/** Plays a post's video from its beginning while it is watched. What comes between stops it until the user wants it again. */
export function usePlayback(player: Player | null, { isWatched, isInAlbum, onNext }: Playback) {
  const [isPaused, setPaused] = useState(isCalm);
  const isInterrupted = useIsInterrupted();
  const isSlideShow = useSyncExternalStore(slideShow.changed.listen, () => slideShow.isRunning);
  const ends = useRef(0);
  const showNext = useEffectEvent(onNext);

  useEffect(() => {
    if (isWatched && isInterrupted) setPaused(true);
  }, [isWatched, isInterrupted]);

  useEffect(() => {
    if (!isWatched) return;
    ends.current = 0;
    const stop = onPaused(() => setPaused(true));
    return () => {
      stop();
      setPaused(isCalm());
    };
  }, [isWatched]);

  useEffect(() => {
    if (player && isWatched && player.element.currentTime > 0) player.element.currentTime = 0;
  }, [player, isWatched]);

  const end = async (signal: AbortSignal) => {
    const { element } = player!;
    await wait(Math.max(0, shortestSeconds - Math.floor(element.duration)), signal);
    // The user has gone on meanwhile, or wants it to stand.
    if (signal.aborted) return;
    const isFollowed = !slideShow.isHeld && (isInAlbum || slideShow.isRunning);
    ends.current++;
    if (!isFollowed && !slideShow.isHeld && ends.current < playsAlone) return player!.play();
    element.currentTime = 0;
    setPaused(true);
    if (isFollowed) onNext();
  };
  usePlaying(player, {
    plays: isWatched && !isPaused && !isInterrupted,
    onStopped: () => setPaused(true),
    onEnded: (signal) => void end(signal),
  });

  // The menu in which the slideshow is switched on has paused the video.
  useEffect(() => {
    if (!isWatched) return;
    let wasOn = slideShow.isOn;
    return slideShow.changed.listen(() => {
      if (slideShow.isOn && !wasOn && ends.current < playsAlone) setPaused(false);
      wasOn = slideShow.isOn;
    });
  }, [isWatched]);

  // A video that has come to its end goes on when the slideshow is switched on.
  useEffect(() => {
    if (!isSlideShow || !isWatched || !isPaused || ends.current < playsAlone) return;
    const timer = setTimeout(() => showNext(), 1000);
    return () => clearTimeout(timer);
  }, [isSlideShow, isWatched, isPaused]);

  return { isPaused, togglePause: () => setPaused(!isPaused) };
}
