import { type CSSProperties, useEffect, useEffectEvent, useRef } from "react";
import type { Layer, Part } from "~/media/composition";
import { partWithin, whole } from "~/media/parts";
import type { Player } from "~/media/player";
import { FilePicture } from "../files/file-picture";
import { GifInStep } from "./gif-in-step";
import styles from "./layer-view.module.css";
import { type Clock, useSecond } from "./use-second";
import { VideoView } from "./video-view";

interface LayerViewProps {
  layer: Layer;
  /** The seconds of the composition, which the layer follows. Without them a moving picture moves by itself. */
  clock?: Clock;
  /** Of a video. */
  player?: Player | null;
}

/** Puts something into its part of the frame around it. */
export const placeStyle = ({ x, y, width, height }: Part): CSSProperties => ({
  left: `${x * 100}%`,
  top: `${y * 100}%`,
  width: `${width * 100}%`,
  height: `${height * 100}%`,
});

/** A layer of a composition, where and when it will be in what comes out. */
export function LayerView({ layer, clock, player = null }: LayerViewProps) {
  const { file, kind, box = whole, crop, fit = "cover", angle, isMirrored, shownIn, from = 0 } = layer;
  const view = useRef<HTMLSpanElement>(null);
  const show = (second: number) => {
    view.current!.hidden = !!shownIn && (second < shownIn[0] || second >= shownIn[1]);
  };
  useSecond(shownIn && clock, show);

  const showNow = useEffectEvent(() => show(clock?.currentTime ?? 0));
  const [first, last] = shownIn ?? [];
  useEffect(() => showNow(), [first, last]);

  const style = {
    ...placeStyle(box),
    rotate: angle ? `${angle}rad` : undefined,
    "--fit": fit,
  } as CSSProperties;
  const inside = { ...(crop && placeStyle(partWithin(whole, crop))), scale: isMirrored ? "-1 1" : undefined };
  return (
    <span ref={view} className={styles.layer} style={style}>
      <span style={inside}>
        {kind === "video" && <VideoView player={player} isWatched />}
        {kind === "gif" && clock && (
          <GifInStep file={file} clock={clock} begin={(shownIn?.[0] ?? 0) - from} />
        )}
        {(kind === "picture" || (kind === "gif" && !clock)) && <FilePicture file={file} />}
      </span>
    </span>
  );
}
