import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { type CSSProperties, type RefObject, useEffect, useEffectEvent, useState } from "react";
import type { DraftItem } from "~/media/draft-item";
import { coverSecond } from "~/media/kept-seconds";
import { Player } from "~/media/player";
import { scrub } from "~/media/scrub";
import { onPaused } from "~/platform/life-cycle";
import { keepAwake } from "~/platform/wake-lock";
import { useFileUrl } from "~/ui/files/use-file-url";
import { text } from "../create/texts";
import styles from "./item-preview.module.css";

interface ItemVideoProps {
  item: DraftItem;
  /** Rests on its cover. */
  isStill: boolean;
  /** Plays by itself, without a sound. */
  isLooping: boolean;
  /** A tool finds the seconds to show. */
  isDriven: boolean;
  element: RefObject<HTMLVideoElement | null>;
  style: CSSProperties;
  /** It hasn't begun to play, and shows its cover. */
  isAtRest: boolean;
  onRest: (isAtRest: boolean) => void;
}

/** The part of a video that stays, with the sound that was added. At its end it goes back and waits. */
export function ItemVideo(props: ItemVideoProps) {
  const { item, isStill, isLooping, isDriven, element, style, isAtRest, onRest } = props;
  const { part, sound } = item.edits;
  const url = useFileUrl(item.source.file);
  const addedSound = isStill || isLooping ? null : (sound?.file ?? null);
  const [added, setAdded] = useState<Player | null>(null);
  const [isPlaying, setIsPlaying] = useState(false);
  const start = part?.[0] ?? 0;
  const end = part?.[1] ?? Number.POSITIVE_INFINITY;
  const rest = isDriven || isLooping ? start : (coverSecond(item) ?? start);

  const rewind = () => {
    scrub(element.current!, rest);
    if (isLooping) return void element.current!.play().catch(reportError);
    element.current!.pause();
    onRest(true);
  };
  const follow = useEffectEvent(() => {
    if (element.current!.currentTime >= end) rewind();
  });

  // What stays has changed, or the cover.
  const showRest = useEffectEvent(rewind);
  const changing = isDriven ? null : rest;
  useEffect(() => {
    if (url) showRest();
  }, [url, changing]);

  useEffect(() => {
    if (!isPlaying) return;
    let frame = requestAnimationFrame(function next() {
      follow();
      frame = requestAnimationFrame(next);
    });
    const stop = onPaused(() => element.current?.pause());
    const letSleep = keepAwake();
    return () => {
      cancelAnimationFrame(frame);
      stop();
      letSleep();
    };
  }, [isPlaying, element]);

  useEffect(() => {
    if (!addedSound) return;
    const player = new Player(addedSound);
    setAdded(player);
    return () => {
      player.dispose();
      setAdded(null);
    };
  }, [addedSound]);

  const play = () => {
    setIsPlaying(true);
    onRest(false);
    if (!added) return;
    added.element.currentTime = (sound?.part?.[0] ?? 0) + element.current!.currentTime - start;
    void added.play();
  };
  const pause = () => {
    setIsPlaying(false);
    added?.element.pause();
  };
  const toggle = () => {
    const video = element.current!;
    if (isAtRest && !isDriven) video.currentTime = start;
    if (video.paused) void video.play().catch(reportError);
    else video.pause();
  };

  if (!url) return null;
  return (
    <>
      <video
        ref={element}
        className={styles.layer}
        style={style}
        src={url}
        playsInline
        preload="auto"
        // A sound that was added takes the place of its own.
        muted={isStill || isLooping || sound !== null}
        onPlay={play}
        onPause={pause}
        onEnded={rewind}
      />
      {!isStill && !isLooping && (
        <button
          type="button"
          className={styles.play}
          aria-label={isPlaying ? text("Pause") : text("Play")}
          onClick={toggle}
        >
          {!isPlaying && <IconPlayerPlayFilled size={56} />}
        </button>
      )}
    </>
  );
}
