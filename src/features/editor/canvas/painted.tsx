import { useEffect, useLayoutEffect, useRef, useState } from "react";
import type { Size } from "~/media/sizes";
import { FilePicture } from "~/ui/files/file-picture";
import { useNotifier } from "~/ui/hooks/use-notifier";
import styles from "./canvas.module.css";
import type { CanvasItem, CanvasItems } from "./canvas-items";
import { scaleOf } from "./matrix";
import { digitsAs, type Painting, pictureOf } from "./painting";

interface PaintedProps<Content> {
  item: CanvasItem<Content>;
  items: CanvasItems<Content>;
  paintingOf: (content: Content) => Promise<Painting>;
}

/** Shows an item of a canvas as it will be drawn, as soon as all that it needs is there. */
export function Painted<Content>({ item, items, paintingOf }: PaintedProps<Content>) {
  const { content } = item;
  const [painting, setPainting] = useState<Painting | null>(null);
  useEffect(() => {
    let isShown = true;
    void paintingOf(content).then((painting) => isShown && setPainting(painting));
    return () => {
      isShown = false;
    };
  }, [content, paintingOf]);
  return painting && <Sharp painting={painting} item={item} items={items} />;
}

/** The longest side that is drawn: more is seen only in part. */
const mostPixels = 2048;

/**
 * Is drawn anew when it has grown. It shows as a picture, since browsers keep a layer for each canvas: ten of them slow
 * down whatever moves among them.
 */
function Sharp<Content>(props: Omit<PaintedProps<Content>, "paintingOf"> & { painting: Painting }) {
  const { painting, items } = props;
  const { transform } = props.item;
  const scale = useNotifier(items.scale);
  const [shown, setShown] = useState<(Size & { file: Blob }) | null>(null);
  useEffect(() => {
    const { width, height } = painting;
    let drawn = 0;
    const draw = async () => {
      const own = drawn;
      const sharpness = Math.min(own, mostPixels / Math.max(width, height));
      const size = { width: width * sharpness, height: height * sharpness };
      const file = await pictureOf(painting, size, (context) => painting.paint(context));
      if (drawn === own) setShown({ file, width, height });
    };
    const grow = () => {
      const wanted = scale * devicePixelRatio * scaleOf(transform.value);
      if (wanted < drawn && wanted > drawn / 4) return;
      // With room to grow, not every step of a pinch needs a new drawing.
      drawn = wanted * 1.4;
      void draw();
    };
    grow();
    const stops = [transform.listen(grow), listenToChanges(painting, () => void draw())];
    return () => {
      drawn = Number.NaN;
      for (const stop of stops) stop();
    };
  }, [painting, scale, transform]);
  if (!shown) return null;
  const { file, width, height } = shown;
  return <FilePicture file={file} decoding="sync" className={styles.painted} style={{ width, height }} />;
}

/** Shows a painting by itself, and at once when it is another one. */
export function PaintingView({ painting, scale = 1 }: { painting: Painting; scale?: number }) {
  const { width, height } = painting;
  const view = useRef<HTMLCanvasElement>(null);
  useLayoutEffect(() => {
    const draw = () => {
      const canvas = view.current!;
      canvas.width = Math.ceil(width * scale * devicePixelRatio);
      canvas.height = Math.ceil(height * scale * devicePixelRatio);
      const context = canvas.getContext("2d")!;
      context.scale(canvas.width / width, canvas.height / height);
      painting.paint(context);
    };
    draw();
    return listenToChanges(painting, draw);
  }, [painting, width, height, scale]);
  return <canvas ref={view} lang={digitsAs} className={styles.painted} style={{ width, height }} />;
}

/** Calls whenever a painting looks different by itself. Returns the function that ends this. */
function listenToChanges({ untilChange }: Painting, draw: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = () => {
    const rest = untilChange?.();
    if (!rest) return;
    timer = setTimeout(() => {
      draw();
      wait();
    }, rest);
  };
  wait();
  return () => clearTimeout(timer);
}
