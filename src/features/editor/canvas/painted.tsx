import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { useNotifier } from "~/ui/hooks/use-notifier";
import styles from "./canvas.module.css";
import type { CanvasItem, CanvasItems } from "./canvas-items";
import { scaleOf } from "./matrix";
import type { Painting } from "./painting";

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

/** Is drawn anew when it has grown. */
function Sharp<Content>(props: Omit<PaintedProps<Content>, "paintingOf"> & { painting: Painting }) {
  const { painting, items } = props;
  const { transform } = props.item;
  const { width, height } = painting;
  const view = useRef<HTMLCanvasElement>(null);
  const scale = useNotifier(items.scale);
  useLayoutEffect(() => {
    let drawn = 0;
    const draw = () => {
      const wanted = scale * devicePixelRatio * scaleOf(transform.value);
      if (wanted < drawn && wanted > drawn / 4) return;
      // With room to grow, not every step of a pinch needs a new drawing.
      drawn = wanted * 1.4;
      const sharpness = Math.min(drawn, mostPixels / Math.max(width, height));
      const canvas = view.current!;
      canvas.width = Math.ceil(width * sharpness);
      canvas.height = Math.ceil(height * sharpness);
      const context = canvas.getContext("2d")!;
      context.scale(canvas.width / width, canvas.height / height);
      painting.paint(context);
    };
    draw();
    return transform.listen(draw);
  }, [painting, width, height, scale, transform]);
  return <canvas ref={view} lang="fa" className={styles.painted} style={{ width, height }} />;
}
