import IconEye from "@tabler/icons-react/icons/IconEye";
import IconPlayerPauseFilled from "@tabler/icons-react/icons/IconPlayerPauseFilled";
import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import IconX from "@tabler/icons-react/icons/IconX";
import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { relativeTime } from "~/core/relative-time";
import { serverClock } from "~/data/http/server-clock";
import type { Page } from "~/data/people/page";
import { stories } from "~/data/stories/stories";
import type { StoryMetadata } from "~/data/stories/story";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { IconButton } from "~/ui/buttons/icon-button";
import { openWhenLoaded } from "~/ui/dialogs/with-loading";
import { useIsAway } from "~/ui/hooks/use-is-away";
import { useKeys } from "~/ui/hooks/use-keys";
import { useLongPress } from "~/ui/hooks/use-long-press";
import { listenToGesture } from "~/ui/motion/gesture";
import { useIsInterrupted } from "~/ui/navigation/navigation";
import { openPage } from "~/ui/people/open-page";
import { useShownStories } from "~/ui/stories/use-shown-stories";
import { mediaOf } from "./media-of";
import { ReplyField } from "./reply-field";
import styles from "./stories.module.css";
import { StoryMedia } from "./story-media";
import { text } from "./texts";

interface Watching {
  /** What comes after the stories of this page. */
  following: StoryMetadata | undefined;
  /** They are before the user's eyes, and rest. */
  isWatched: boolean;
  /** The user sees one of them. */
  onSeen: () => void;
  onClose: () => void;
}

interface PersonStoriesProps extends Watching {
  /** All of one page, in the order in which they were told. */
  told: readonly StoryMetadata[];
  /** Somebody else's are before the user's eyes. */
  isLeft: boolean;
  /** Leads on to the next page's stories, or back to those before. */
  onLeave: (step: 1 | -1) => void;
}

/** The stories of one page, one after the other. */
export function PersonStories({ told, isLeft, onLeave, ...watching }: PersonStoriesProps) {
  const left = useShownStories(told);
  const [reached, reach] = useState(told[0]!);
  // What has gone meanwhile is skipped.
  const story = told.slice(told.indexOf(reached)).find((one) => left.includes(one));
  const { isWatched } = watching;
  const isOver = isWatched && !story;
  const leave = useEffectEvent(onLeave);
  useEffect(() => {
    if (isOver) leave(1);
  }, [isOver]);
  // Whoever comes back sees them from the beginning, also where there is only one.
  const [round, setRound] = useState(0);
  const wasWatched = useRef(false);
  const hasLedOn = useRef(false);
  useEffect(() => {
    if (isWatched) wasWatched.current = true;
    // Some come back before the pages have come to rest.
    const isBack = isWatched && hasLedOn.current;
    if (!isBack && !(isLeft && wasWatched.current)) return;
    wasWatched.current = isWatched;
    hasLedOn.current = false;
    reach(told[0]!);
    setRound((round) => round + 1);
  }, [isWatched, isLeft, told]);

  if (!story) return null;
  const place = left.indexOf(story);
  const move = (step: 1 | -1) => {
    const next = left[place + step];
    if (next) return reach(next);
    hasLedOn.current = true;
    onLeave(step);
  };
  const among = { count: left.length, place, next: left[place + 1] };
  return <StoryFrame key={round} {...watching} {...among} story={story} onMove={move} />;
}

interface StoryFrameProps extends Watching {
  story: StoryMetadata;
  /** How many there are, and which of them this one is. */
  count: number;
  place: number;
  /** The next one of the same page. */
  next: StoryMetadata | undefined;
  onMove: (step: 1 | -1) => void;
}

/** One story with all that can be done about it. It stays while the stories of a page change. */
function StoryFrame({ story, count, place, next, onMove, ...watching }: StoryFrameProps) {
  const { following, isWatched, onSeen, onClose } = watching;
  const { page, creationTimestamp } = story.staticStoryMetadata ?? {};
  const isOwn = stories.isOwn(story);
  const frame = useRef<HTMLElement>(null);
  const [isHeld, setHeld] = useState(false);
  const [isWriting, setWriting] = useState(false);
  /** The one that the user has stopped. */
  const [stopped, setStopped] = useState<StoryMetadata | null>(null);
  const isStopped = stopped === story;
  const isCovered = useIsInterrupted();
  const isAway = useIsAway();
  const isPlaying = isWatched && !(isHeld || isWriting || isStopped || isCovered || isAway);

  /** From then on those that follow may load. */
  const [seen, setSeen] = useState<StoryMetadata | null>(null);
  const upcoming = useMemo(() => mediaOf(next ?? following).video, [next, following]);

  const toggle = () => setStopped(isStopped ? null : story);
  useKeys(frame, (key) => {
    if (key === "ArrowRight") onMove(1);
    else if (key === "ArrowLeft") onMove(-1);
    // A button that has the focus answers it.
    else if (key === " " && !document.activeElement?.matches("button")) toggle();
    else return false;
    return true;
  });

  const showViewers = () =>
    void openWhenLoaded(
      async () => {
        const { StoryViewers } = await import("./story-viewers");
        return <StoryViewers story={story} onDeleted={onClose} />;
      },
      { overTabs: true },
    );
  const touch = useRef<HTMLDivElement>(null);
  const drag = useEffectEvent(showViewers);
  const isFree = useEffectEvent(() => !isHeld);
  useEffect(() => {
    if (!isOwn) return;
    return listenToGesture(touch.current!, {
      axis: "y",
      accepts: () => isFree(),
      update() {},
      end: () => drag(),
    });
  }, [isOwn]);
  const onShow = {
    ...{ count, place, isWatched, isPlaying },
    onSeen: () => {
      setSeen(story);
      onSeen();
      void stories.markSeen(story);
    },
    onStopped: () => setStopped(story),
    onEnd: () => onMove(1),
  };
  const hold = useLongPress(() => setHeld(true), {
    afterMs: 200,
    freeMs: 500,
    onEnd: () => setHeld(false),
  });

  return (
    <article
      ref={frame}
      className={styles.person}
      aria-label={text("Story {number} of {count}", { number: place + 1, count })}
    >
      <div className={styles.room}>
        <div className={styles.stage}>
          <StoryMedia
            key={story.storyId}
            story={story}
            onShow={onShow}
            nextVideos={upcoming ? [upcoming] : []}
          />
          {next && seen === story && (
            <StoryMedia key={next.storyId} story={next} onShow={null} nextVideos={[]} />
          )}
          <div ref={touch} className={styles.touch} {...hold}>
            <button type="button" aria-label={text("Previous story")} onClick={() => onMove(-1)} />
            <button type="button" aria-label={text("Next story")} onClick={() => onMove(1)} />
          </div>
          {/* A tap beside the field ends the writing, and nothing else. */}
          {isWriting && (
            <button type="button" className={styles.shade} aria-label={text("Close")} tabIndex={-1} />
          )}
          <header className={styles.header}>
            {page && <Author page={page} time={creationTimestamp ?? 0} />}
            <IconButton name={text(isStopped ? "Play" : "Pause")} onClick={toggle}>
              {isStopped ? <IconPlayerPlayFilled size={22} /> : <IconPlayerPauseFilled size={22} />}
            </IconButton>
            <IconButton name={text("Close")} onClick={onClose}>
              <IconX size={26} />
            </IconButton>
          </header>
        </div>
      </div>
      <footer className={styles.footer}>
        {isOwn ? (
          <button type="button" className={styles.viewers} onClick={showViewers}>
            <IconEye size={24} />
            {text("Who saw it")}
          </button>
        ) : (
          page && (
            <ReplyField
              key={story.storyId}
              peer={page}
              storyId={story.storyId ?? ""}
              onWriting={setWriting}
            />
          )
        )}
      </footer>
    </article>
  );
}

function Author({ page, time }: { page: Page; time: number }) {
  const { pageId, links } = page;
  return (
    <button type="button" className={styles.author} onClick={() => void openPage(page)}>
      <PageAvatar name={pageId} picture={links.profilePicture} radius={18} />
      <b>{pageId}</b>
      <span>{relativeTime(time, serverClock.now())}</span>
    </button>
  );
}
