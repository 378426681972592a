import { useCallback, useEffect, useEffectEvent, useState, useSyncExternalStore } from "react";
import { wait } from "~/core/wait";
import type { Content } from "~/data/posts/post";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import type { Player } from "~/media/player";
import { Spinner } from "~/ui/loading/spinner";
import { MediaFrame, shapeOf } from "~/ui/media/media-frame";
import { MuteButton } from "~/ui/media/mute-button";
import { usePlaying } from "~/ui/media/use-playing";
import { useVideoPlayer } from "~/ui/media/use-video-player";
import { VideoView } from "~/ui/media/video-view";
import { mediaOf } from "./media-of";
import styles from "./stories.module.css";
import { StoryClock } from "./story-clock";
import { text } from "./texts";

const pictureSeconds = 5;
/** A shorter video stays on its last picture for the rest. */
const fewestSeconds = 4;
/** As long as it takes to read why there is nothing to see. */
const failureSeconds = 3;
const lookAgainSeconds = 3;

interface StoryMediaProps {
  story: StoryMetadata;
  /** Without it the story only gets ready, under the one on show. */
  onShow: {
    /** How many stories its page has, and which of them this one is. */
    readonly count: number;
    readonly place: number;
    readonly isWatched: boolean;
    /** Nobody holds it. */
    readonly isPlaying: boolean;
    /** There is something to see, and its time runs. */
    readonly onSeen: () => void;
    /** The browser has stopped the video. */
    readonly onStopped: () => void;
    readonly onEnd: () => void;
  } | null;
  /** Addresses of the videos that come next. */
  nextVideos: readonly string[];
}

/** A story's picture or video, with its time. Each story has its own. */
export function StoryMedia({ story, onShow, nextVideos }: StoryMediaProps) {
  const content = story.staticStoryMetadata?.contents[0];
  const [{ video, picture }] = useState(() => mediaOf(story));
  const isWatched = onShow?.isWatched ?? false;
  const isPlaying = onShow?.isPlaying ?? false;
  const [pictureIs, setPictureIs] = useState<"coming" | "there" | "missing">(picture ? "coming" : "missing");
  // A picture stands before any player gets to work.
  const usesPlayers = isWatched && (video !== null || pictureIs !== "coming");
  const { player, hasFailed: cannotPlay, retry } = useVideoPlayer(video, nextVideos, usesPlayers);
  const [hasPlayed, setHasPlayed] = useState(false);
  const moves = useMoves(player);

  const hasFailed = video ? cannotPlay : pictureIs === "missing";
  const failure = useFailure(story, hasFailed && isWatched, () => {
    if (video) retry();
    else if (picture) setPictureIs("coming");
  });
  const pictureTime = pictureIs === "there" ? pictureSeconds : null;
  const failureTime = failure === "broken" ? failureSeconds : null;
  const seconds = hasFailed ? failureTime : video ? lengthOf(player) : pictureTime;
  const isRunning = isPlaying && seconds !== null && (hasFailed || !video || moves);

  useEffect(() => {
    if (player && player.element.currentTime > 0) player.element.currentTime = 0;
  }, [player]);
  usePlaying(player, {
    plays: isPlaying && !hasPlayed,
    onStopped: () => onShow?.onStopped(),
    onEnded: () => setHasPlayed(true),
  });

  const isSeen = isRunning && !hasFailed;
  const tellSeen = useEffectEvent(() => onShow?.onSeen());
  useEffect(() => {
    if (isSeen) tellSeen();
  }, [isSeen]);

  return (
    <div className={styles.media} data-next={!onShow}>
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
      {failure && <p role="status">{text(failures[failure])}</p>}
      {isPlaying && !isRunning && !failure && (
        <span className={styles.waiting}>
          <Spinner />
        </span>
      )}
      {onShow && <StoryClock {...onShow} {...{ seconds, isRunning, player }} />}
      {onShow && video && !hasFailed && (
        <div className={styles.mute}>
          <MuteButton player={isWatched ? player : null} isPassing />
        </div>
      )}
    </div>
  );
}

const failures = {
  offline: "You’re offline. The story will play as soon as you’re connected again.",
  broken: "This story couldn’t be loaded.",
} as const;

/**
 * Why a file that has failed can't be seen; null until that is known. Without a connection it is tried again as soon as
 * the server answers. It is broken where it fails although the server does.
 */
function useFailure(
  { storyId }: StoryMetadata,
  isMissed: boolean,
  onReached: () => void,
): keyof typeof failures | null {
  const [failure, setFailure] = useState<keyof typeof failures | null>(null);
  const isBroken = failure === "broken";
  const tryAgain = useEffectEvent(onReached);
  useEffect(() => {
    if (!isMissed || isBroken) return;
    const leaving = new AbortController();
    const { signal } = leaving;
    const look = async () => {
      // It may have been deleted, and is skipped then.
      const hasGone = await stories.hasGone(storyId ?? "");
      if (signal.aborted || hasGone) return;
      setFailure(hasGone === null ? "offline" : "broken");
      if (hasGone === false) return tryAgain();
      await wait(lookAgainSeconds, signal);
      if (!signal.aborted) await look();
    };
    void look();
    return () => leaving.abort();
  }, [isMissed, isBroken, storyId]);
  return isMissed ? failure : null;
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
