import IconAlertTriangle from "@tabler/icons-react/icons/IconAlertTriangle";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconVideoFilled from "@tabler/icons-react/icons/IconVideoFilled";
import type { Content } from "~/data/posts/post";
import { LateSpinner } from "~/ui/loading/spinner";
import { MediaFrame } from "~/ui/media/media-frame";
import { MuteButton } from "~/ui/media/mute-button";
import { PlayProgress } from "~/ui/media/play-progress";
import { useAddresses } from "~/ui/media/use-addresses";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { VideoView } from "~/ui/media/video-view";
import { text } from "./first-texts";
import styles from "./media.module.css";
import { usePlayback } from "./use-playback";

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

/** A video in a post: its still stands at once, and it plays while it is watched. */
export function VideoPostItem({ content, isWatched, nextVideos, isInAlbum, onNext }: VideoPostItemProps) {
  const { video, picture } = useAddresses(content);
  const { player, hasFailed, retry } = useVideoPlayer(video, nextVideos, isWatched);
  const { isPaused, togglePause } = usePlayback(player, { isWatched, isInAlbum, onNext });

  return (
    <div className={styles.page}>
      <MediaFrame content={content} picture={picture}>
        <VideoView player={player} isWatched={isWatched} />
      </MediaFrame>
      <div className={styles.progress}>
        <PlayProgress player={isWatched ? player : null} />
      </div>
      <div className={styles.fill}>
        {hasFailed ? (
          <button type="button" className={styles.failure} onClick={retry}>
            <IconAlertTriangle size={40} />
            <span>{text("Something went wrong.")}</span>
            <span>{text("Tap the screen to load the video again.")}</span>
          </button>
        ) : (
          <button
            type="button"
            className={styles.touch}
            aria-label={text(isPaused ? "Play" : "Pause")}
            onClick={togglePause}
          >
            {isWatched && !player && <LateSpinner />}
            {isWatched && player && isPaused && <IconPlayerPlayFilled size={80} className={styles.paused} />}
          </button>
        )}
      </div>
      {(!isWatched || isPaused) && <IconVideoFilled size={20} className={styles.mark} />}
      <div className={styles.mute}>
        <MuteButton player={isWatched ? player : null} />
      </div>
    </div>
  );
}
