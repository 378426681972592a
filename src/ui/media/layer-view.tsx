import { type CSSProperties, type RefObject, useEffect, useEffectEvent, useRef } from "react";
import type { Layer, Part } from "~/media/composition";
import { useFileUrl } from "../use-file-url";
import styles from "./layer-view.module.css";
import { useSecond } from "./use-second";

interface LayerViewProps {
  /** A picture, still or moving. */
  layer: Layer;
  /** What plays under it, for a layer that shows in some of its seconds. */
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
export function LayerView({ layer: { file, box, shownIn }, media, start = 0 }: LayerViewProps) {
  const view = useRef<HTMLImageElement>(null);
  const url = useFileUrl(file);
  const show = (second: number) => {
    view.current!.hidden = !!shownIn && (second < start + shownIn[0] || second >= start + shownIn[1]);
  };
  useSecond(shownIn && media, show);

  const showNow = useEffectEvent(() => show(media?.current?.currentTime ?? start));
  const [from, to] = shownIn ?? [];
  useEffect(() => showNow(), [from, to]);

  const place = box && placeStyle(box);
  return (
    <img ref={view} className={styles.layer} src={url ?? undefined} alt="" draggable={false} style={place} />
  );
}
