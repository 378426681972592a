import { useEffect, useRef } from "react";
import { ExtendedImage } from "./extended-image";
import styles from "./image.module.css";
import { listenToZoom } from "./listen-to-zoom";
import type { GestureConfig } from "./zoom-geometry";

const defaultConfig: GestureConfig = {
  minScale: 0.8,
  maxScale: 5,
  animationMinScale: 0.64,
  animationMaxScale: 6,
};

/** A picture that is seen whole and can be pinched, dragged, flung and, with a double tap, put back. */
export function ExtendedImageGesture({
  url,
  config = defaultConfig,
}: {
  url: string;
  config?: GestureConfig;
}) {
  const box = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const latest = useRef(config);
  latest.current = config;
  useEffect(
    () =>
      listenToZoom(
        box.current!,
        () => image.current,
        () => latest.current,
      ),
    [],
  );
  return (
    <div ref={box} className={styles.zoomable}>
      <ExtendedImage ref={image} url={url} fit="contain" />
    </div>
  );
}
