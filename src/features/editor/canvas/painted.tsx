import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { Notifier } from "~/core/notifier";
import { useNotifier } from "~/ui/hooks/use-notifier";
import styles from "./canvas.module.css";
import type { CanvasItem, CanvasItems } from "./canvas-items";
import { identity, type Matrix, scaleOf } from "./matrix";
import { digitsAs, type Painting } from "./painting";

interface PaintedProps<Content> {
  item: CanvasItem<Content>;
  items: CanvasItems<Content>;
  paintingOf: (content: Content) => Promise<Painting>;
}

/** Shows an item of a canvas as it will be drawn, as soon as all that it needs is there. */
export function Painted<Content>({ item, items, paintingOf }: PaintedProps<Content>) {
  const { content } = item;
  const [painting, setPainting] = useState<Painting | null>(null);
  const scale = useNotifier(items.scale);
  useEffect(() => {
    let isShown = true;
    void paintingOf(content).then((painting) => isShown && setPainting(painting));
    return () => {
      isShown = false;
    };
  }, [content, paintingOf]);
  return painting && <PaintingView painting={painting} scale={scale} transform={item.transform} />;
}

/** The longest side that is drawn: more is seen only in part. */
const mostPixels = 2048;

const unmoved = new Notifier(identity);

interface PaintingViewProps {
  painting: Painting;
  /** How much larger than in its own units it is shown. */
  scale: number;
  /** It grows by this as well. */
  transform?: Notifier<Matrix>;
}

/** Shows a painting in its own units. It is drawn anew when it has grown. */
export function PaintingView({ painting, scale, transform = unmoved }: PaintingViewProps) {
  const { width, height, isLive } = painting;
  const view = useRef<HTMLCanvasElement>(null);
  useLayoutEffect(() => {
    let drawn = 0;
    const draw = () => {
      const sharpness = Math.min(drawn, mostPixels / Math.max(width, height));
      const canvas = view.current!;
      canvas.width = Math.ceil(width * sharpness);
      canvas.height = Math.ceil(height * sharpness);
      const context = canvas.getContext("2d")!;
      context.scale(canvas.width / width, canvas.height / height);
      painting.paint(context);
    };
    const grow = () => {
      const wanted = scale * devicePixelRatio * scaleOf(transform.value);
      if (wanted < drawn && wanted > drawn / 4) return;
      // With room to grow, not every step of a pinch needs a new drawing.
      drawn = wanted * 1.4;
      draw();
    };
    grow();
    const timer = isLive ? setInterval(draw, 1000) : undefined;
    const stop = transform.listen(grow);
    return () => {
      clearInterval(timer);
      stop();
    };
  }, [painting, isLive, width, height, scale, transform]);
  return <canvas ref={view} lang={digitsAs} className={styles.painted} style={{ width, height }} />;
}
