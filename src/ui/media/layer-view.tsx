import { type CSSProperties, type RefObject, useEffect, useEffectEvent, useRef } from "react";
import type { Layer, Part } from "~/media/composition";
import { FilePicture } from "../files/file-picture";
import { GifInStep } from "./gif-in-step";
import styles from "./layer-view.module.css";
import { useSecond } from "./use-second";

interface LayerViewProps {
  /** A picture, still or moving. */
  layer: Layer;
  /** The video under it, which it follows. */
  media?: RefObject<HTMLMediaElement | null>;
  /** The second of the media with which the composition begins. */
  start?: number;
}

/** Puts something into its part of the frame around it. */
export const placeStyle = ({ x, y, width, height }: Part): CSSProperties => ({
  left: `${x * 100}%`,
  top: `${y * 100}%`,
  width: `${width * 100}%`,
  height: `${height * 100}%`,
});

/** A layer of a composition over the others, where and when it will be in what comes out. */
export function LayerView({ layer, media, start = 0 }: LayerViewProps) {
  const { file, kind, box, shownIn, from = 0 } = layer;
  const view = useRef<HTMLSpanElement>(null);
  const show = (second: number) => {
    view.current!.hidden = !!shownIn && (second < start + shownIn[0] || second >= start + shownIn[1]);
  };
  useSecond(shownIn && media, show);

  const showNow = useEffectEvent(() => show(media?.current?.currentTime ?? start));
  const [first, last] = shownIn ?? [];
  useEffect(() => showNow(), [first, last]);

  return (
    <span ref={view} className={styles.layer} style={box && placeStyle(box)}>
      {kind === "gif" && media ? (
        <GifInStep file={file} media={media} begin={start + (shownIn?.[0] ?? 0) - from} />
      ) : (
        <FilePicture file={file} />
      )}
    </span>
  );
}
