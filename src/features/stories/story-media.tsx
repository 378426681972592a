import { useCallback, useEffect, useState, useSyncExternalStore } from "react";
import type { Content } from "~/data/posts/post";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import type { Player } from "~/media/player";
import { Spinner } from "~/ui/loading/spinner";
import { MediaFrame, shapeOf } from "~/ui/media/media-frame";
import { usePlaying } from "~/ui/media/use-playing";
import { VideoView } from "~/ui/media/video-view";
import styles from "./stories.module.css";
import { StoryClock } from "./story-clock";
import { text } from "./texts";

const pictureSeconds = 5;
/** A shorter video stays on its last picture for the rest. */
const fewestSeconds = 4;
/** As long as it takes to read why there is nothing to see. */
const failureSeconds = 3;

interface StoryMediaProps {
  story: StoryMetadata;
  /** How many stories its page has, and which of them this one is. */
  count: number;
  place: number;
  picture: string | null;
  /** Null for a picture. */
  video: string | null;
  player: Player | null;
  /** The video can't be played. */
  isBroken: boolean;
  isWatched: boolean;
  /** Nobody holds it. */
  isPlaying: boolean;
  /** The browser has stopped the video. */
  onStopped: () => void;
  onEnd: () => void;
}

/** A story's picture or video, with its time. Each story has its own. */
export function StoryMedia(props: StoryMediaProps) {
  const { story, count, place, picture, video, player, isWatched, isPlaying, onStopped, onEnd } = props;
  const content = story.staticStoryMetadata?.contents[0];
  const [pictureIs, setPictureIs] = useState<"coming" | "there" | "missing">(picture ? "coming" : "missing");
  const [hasPlayed, setHasPlayed] = useState(false);
  const moves = useMoves(player);

  const hasFailed = video ? props.isBroken : pictureIs === "missing";
  const seconds = hasFailed
    ? failureSeconds
    : video
      ? lengthOf(player)
      : pictureIs === "there"
        ? pictureSeconds
        : null;
  const isRunning = isPlaying && (hasFailed || (video ? moves : seconds !== null));

  useEffect(() => {
    if (player && player.element.currentTime > 0) player.element.currentTime = 0;
  }, [player]);
  usePlaying(player, {
    plays: isPlaying && !hasPlayed,
    onStopped,
    onEnded: () => setHasPlayed(true),
  });

  const isSeen = isRunning && !hasFailed;
  useEffect(() => {
    if (isSeen) void stories.markSeen(story);
  }, [isSeen, story]);
  // It may have been deleted, and is skipped then.
  useEffect(() => {
    if (hasFailed && isWatched) void stories.hasGone(story.storyId ?? "");
  }, [hasFailed, isWatched, story]);

  return (
    <div className={styles.media}>
      {content && !hasFailed && (
        <MediaFrame
          content={content}
          picture={picture}
          isWhole={!isUpright(content)}
          isSilent
          onLoad={() => setPictureIs("there")}
          onFailed={() => setPictureIs("missing")}
        >
          {video && <VideoView player={player} isWatched={isWatched} />}
        </MediaFrame>
      )}
      {hasFailed && <p role="status">{text("This story couldn’t be loaded.")}</p>}
      {isPlaying && !isRunning && (
        <span className={styles.waiting}>
          <Spinner />
        </span>
      )}
      <StoryClock {...{ count, place, seconds, isRunning, player, onEnd }} />
    </div>
  );
}

/** Null until it is known. */
function lengthOf(player: Player | null): number | null {
  if (!player) return null;
  const { duration } = player.element;
  // Some recordings don't tell theirs.
  return duration >= 1 && Number.isFinite(duration) ? Math.max(fewestSeconds, duration) : pictureSeconds;
}

/** Whether it has the shape that stories are made in. */
const isUpright = (content: Content): boolean => Math.abs(shapeOf(content) - 9 / 16) < 0.01;

const changes = ["playing", "waiting", "pause", "seeked"];

/** Whether a video is going on, or has come to its end. */
function useMoves(player: Player | null): boolean {
  const listen = useCallback(
    (tell: () => void) => {
      for (const change of changes) player?.element.addEventListener(change, tell);
      return () => {
        for (const change of changes) player?.element.removeEventListener(change, tell);
      };
    },
    [player],
  );
  return useSyncExternalStore(listen, () => {
    if (!player) return false;
    const { ended, paused, readyState, HAVE_FUTURE_DATA } = player.element;
    return ended || (!paused && readyState >= HAVE_FUTURE_DATA);
  });
}
