import { useEffect, useLayoutEffect, useMemo } from "react";
import { MovableItem } from "~/features/editor/canvas/movable-item";
import type { Composition } from "~/media/composition";
import { CompositionPlayer } from "~/media/composition-player";
import { type DraftItem, withEdits } from "~/media/draft-item";
import { filterLayer, overlayLayers } from "~/media/item-layers";
import { keptSpan } from "~/media/kept-seconds";
import { toComposition } from "~/media/to-composition";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { CompositionView } from "~/ui/media/composition-view";
import { useIsInterrupted, useIsInView } from "~/ui/navigation/navigation";
import { text } from "../texts";
import type { FilterSwipe } from "./filter-swipe";
import type { Story } from "./story";
import styles from "./story.module.css";

/** It is heard again and again. */
const loudness = 0.5;

/** The photo or video by itself, with its filters. */
function ownComposition(item: DraftItem): Composition {
  const composition = toComposition({ ...withEdits(item, { overlays: [] }), stage: undefined }, "screen");
  return { ...composition, sounds: composition.sounds.map((sound) => ({ ...sound, volume: loudness })) };
}

/** What lies under the things of a story: the photo or video, which two fingers move, and the drawing. */
export function StoryPicture({ story, swipe }: { story: Story; swipe: FilterSwipe }) {
  const item = useNotifier(story.item);
  const coming = useNotifier(swipe.coming);
  const isInView = useIsInView();
  // Saving it, too, shows a dialog, and takes all that the phone has.
  const isInterrupted = useIsInterrupted();
  const player = useOwn(() => new CompositionPlayer());
  const composition = useMemo(() => ownComposition(item), [item]);
  const isVideo = item.source.kind === "video";
  const [begin] = keptSpan(item);
  useLayoutEffect(() => {
    if (isVideo) player.show(composition, { begin, isLooping: true });
  }, [player, composition, isVideo, begin]);
  useEffect(() => {
    if (!isVideo || !isInView || isInterrupted) return;
    player.play();
    return () => player.pause();
  }, [player, isVideo, isInView, isInterrupted]);

  const { canvas, items } = story.things;
  const { box, under } = item.stage!;
  const size = { width: canvas.width * box.width, height: canvas.height * box.height };
  const [own, ...filters] = composition.layers;
  const playing = isVideo ? player : undefined;
  // One that has come stays the same element, and so doesn't flicker.
  const sheets = [
    { name: item.edits.filters.at(-1)?.name ?? "", layers: filters, ref: swipe.showLeaving },
    ...(coming
      ? [
          {
            name: coming.filter?.name ?? "",
            layers: coming.filter ? [filterLayer(coming.filter.file)] : [],
            ref: swipe.showComing,
          },
        ]
      : []),
  ];
  return (
    <>
      <CompositionView layers={under} />
      <MovableItem
        transform={story.place}
        name={text("Your photo or video")}
        guides={items.guides}
        isBackground
      >
        <div className={styles.picture} style={size}>
          <CompositionView layers={[own!]} player={playing} />
          {sheets.map(({ name, layers, ref }) => (
            <div key={name} ref={ref} className={styles.filters}>
              <CompositionView layers={layers} player={playing} />
            </div>
          ))}
        </div>
      </MovableItem>
      <CompositionView layers={overlayLayers(item, false)} />
    </>
  );
}
