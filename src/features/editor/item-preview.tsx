import IconPlayerPlayFilled from "@tabler/icons-react/icons/IconPlayerPlayFilled";
import { type CSSProperties, type ReactNode, useEffect, useLayoutEffect, useMemo, useRef } from "react";
import type { Layer } from "~/media/composition";
import { CompositionPlayer } from "~/media/composition-player";
import type { DraftItem } from "~/media/draft-item";
import { overlayLayers } from "~/media/item-layers";
import { coverSecond, keptSpan } from "~/media/kept-seconds";
import { toComposition } from "~/media/to-composition";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { CompositionView } from "~/ui/media/composition-view";
import { useIsInterrupted, useIsInView } from "~/ui/navigation/navigation";
import styles from "./item-preview.module.css";
import { text } from "./texts";

interface ItemPreviewProps {
  item: DraftItem;
  /** Shows the cover of a video, which doesn't play. Others show it until they play. */
  isStill?: boolean;
  /** Plays a video again and again, without its sound, for those who put things on it. */
  isLooping?: boolean;
  /** Begins to play by itself, once. */
  playsAtOnce?: boolean;
  /** For a tool that finds seconds of the video by itself, counted as in the file. It is shown without its cover then. */
  player?: CompositionPlayer;
  /** Lies over the item, and is as large. */
  children?: ReactNode;
}

/** A box of this shape, as large as the room around it allows. */
export const ItemFrame = ({ ratio, children }: { ratio: number; children: ReactNode }) => (
  <div className={styles.room}>
    <div className={styles.frame} style={{ "--ratio": ratio } as CSSProperties}>
      {children}
    </div>
  </div>
);

/** An item as it will come out, as large as the room around it allows. */
export function ItemPreview({
  item,
  isStill = false,
  isLooping = false,
  playsAtOnce = false,
  player,
  children,
}: ItemPreviewProps) {
  const own = useOwn(() => new CompositionPlayer());
  const playing = player ?? own;
  const { isPlaying, isAtRest } = useNotifier(playing.state);
  const composition = useMemo(() => toComposition(item, "screen"), [item]);
  const isVideo = item.source.kind === "video";
  const [begin] = keptSpan(item);
  const showsCover = isStill || (isAtRest && !isLooping && !player);
  const rest = player || isLooping ? begin : (coverSecond(item) ?? begin);
  const isInView = useIsInView();
  useLayoutEffect(() => {
    if (!isVideo || !isInView) return;
    playing.show(composition, { begin, rest, isLooping, isSilent: isStill || isLooping });
  }, [playing, composition, isVideo, begin, rest, isLooping, isStill, isInView]);
  useEffect(() => {
    if (playsAtOnce) playing.play();
  }, [playing, playsAtOnce]);

  // Nobody hears what lies under something else, or was scrolled away.
  const waits = (useIsInterrupted() && !isLooping) || !isInView;
  useEffect(() => {
    if (waits) playing.pause();
  }, [playing, waits]);
  const button = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    if (!button.current) return;
    // The screen may still be on its way in.
    let wasSeen = false;
    const observer = new IntersectionObserver(
      ([entry]) => {
        if (wasSeen && !entry!.isIntersecting) playing.pause();
        wasSeen = entry!.isIntersecting;
      },
      { threshold: 0.5 },
    );
    observer.observe(button.current);
    return () => observer.disconnect();
  }, [playing]);

  const { cover } = item.edits;
  const ownCover: readonly Layer[] | null =
    showsCover && cover instanceof Blob ? [{ file: cover, kind: "picture" }] : null;
  const layers = [
    // The user's own picture comes without what lies on the video.
    ...(ownCover ?? composition.layers),
    ...(showsCover ? overlayLayers(item, true) : []),
  ];
  return (
    <ItemFrame ratio={composition.width / composition.height}>
      <CompositionView layers={layers} player={isVideo ? playing : undefined} />
      {isVideo && !isStill && !isLooping && (
        <button
          ref={button}
          type="button"
          className={styles.play}
          aria-label={isPlaying ? text("Pause") : text("Play")}
          onClick={() => (isPlaying ? playing.pause() : playing.play())}
        >
          {!isPlaying && <IconPlayerPlayFilled size={56} />}
        </button>
      )}
      {children}
    </ItemFrame>
  );
}
