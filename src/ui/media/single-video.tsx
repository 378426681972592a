import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { useEffect, useState } from "react";
import { noAnswer, refused } from "~/core/outcome";
import { volume } from "~/core/volume";
import { isOnline } from "~/platform/device";
import { onResumed } from "~/platform/life-cycle";
import { useIsAway } from "../hooks/use-is-away";
import { FailureNotice } from "../loading/notice";
import { Spinner } from "../loading/spinner";
import { useIsInterrupted, useIsInView } from "../navigation/navigation";
import { text } from "../texts";
import { MuteButton } from "./mute-button";
import { PlayProgress } from "./play-progress";
import styles from "./single-video.module.css";
import { usePlaying } from "./use-playing";
import { useVideoPlayer } from "./use-video-player";
import { VideoView } from "./video-view";

/**
 * A video by itself, as large as the box around it. It plays once while the user looks at it, and stands at its
 * beginning afterwards; a tap stops it or lets it go on.
 */
export function SingleVideo({ url }: { url: string | null }) {
  const isInView = useIsInView();
  const isInterrupted = useIsInterrupted();
  const isAway = useIsAway();
  const { player, hasFailed, retry } = useVideoPlayer(url, [], isInView);
  const [isPaused, setPaused] = useState(false);
  usePlaying(player, {
    plays: isInView && !isInterrupted && !isAway && !isPaused,
    onStopped: () => setPaused(true),
    onEnded() {
      player!.element.currentTime = 0;
      setPaused(true);
    },
  });
  // Whoever opens a video by itself wants to hear it. The others are as loud afterwards as before, or as silent as this.
  useEffect(() => {
    const before = volume.value;
    volume.set(0.5);
    return () => {
      if (volume.value > 0) volume.set(before);
    };
  }, []);
  // The browser may have stopped it as the app left.
  useEffect(() => onResumed(() => setPaused(false)), []);

  // The browser doesn't tell why.
  if (hasFailed) return <FailureNotice failure={isOnline() ? refused(500) : noAnswer} onRetry={retry} />;
  return (
    <div className={styles.frame}>
      <VideoView player={player} isWatched />
      <button
        type="button"
        className={styles.touch}
        aria-label={text(isPaused ? "Play" : "Pause")}
        onClick={() => setPaused(!isPaused)}
      >
        {!player && <Spinner />}
        {player && isPaused && <IconPlayerPlayFilled size={80} />}
      </button>
      <div className={styles.progress}>
        <PlayProgress player={player} />
      </div>
      <div className={styles.mute}>
        <MuteButton player={player} />
      </div>
    </div>
  );
}
