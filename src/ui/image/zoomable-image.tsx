import { useEffect, useEffectEvent, useRef } from "react";
import styles from "./image.module.css";
import { ImageView } from "./image-view";
import { listenToZoom } from "./listen-to-zoom";
import type { ZoomLimits } from "./zoom-geometry";

const usualLimits: ZoomLimits = { min: 0.8, max: 5, pinchMin: 0.64, pinchMax: 6 };

/** In pixels: as most phones take photos at their finest. Twice as much holds up the whole app. */
const largestPhoto = 50e6;

/** A picture that is seen whole and can be pinched, dragged, flung and, with a double tap, put back. */
export function ZoomableImage({ url, limits = usualLimits }: { url: string; limits?: ZoomLimits }) {
  const box = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const limitsNow = useEffectEvent(() => limits);
  useEffect(
    () =>
      listenToZoom(
        box.current!,
        () => image.current,
        () => limitsNow(),
      ),
    [],
  );
  return (
    <div ref={box} className={styles.zoomable}>
      <ImageView ref={image} url={url} fit="contain" mostPixels={largestPhoto} />
    </div>
  );
}
