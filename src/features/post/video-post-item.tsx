import IconAlertTriangle from "@tabler/icons-react/icons/IconAlertTriangle";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconVideoFilled from "@tabler/icons-react/icons/IconVideoFilled";
import type { Content } from "~/data/posts/post";
import { ImageView } from "~/ui/image/image-view";
import { Spinner } from "~/ui/loading/spinner";
import { PlayProgress } from "~/ui/media/play-progress";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { VideoView } from "~/ui/media/video-view";
import { Backdrop } from "./backdrop";
import { text } from "./first-texts";
import styles from "./media.module.css";
import { isTall } from "./media-addresses";
import { MuteButton } from "./mute-button";
import { useAddresses } from "./use-addresses";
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
      <div className={styles.shape} data-tall={isTall(content)}>
        {picture && <ImageView url={picture} loading="eager" isSilent />}
        {picture && <Backdrop picture={picture} />}
        <div className={styles.fill}>
          <VideoView player={player} isWatched={isWatched} />
        </div>
      </div>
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
