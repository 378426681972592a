import { useEffect, useRef } from "react";
import { dotsSize, layOutDots } from "./dot-layout";
import type { PagerController } from "./pager-controller";

const dotColor = "#9e9e9e";

/** A dot for each page of an album; they follow the pages while these move. */
export function PageDots(props: { controller: PagerController; pageCount: number }) {
  const { controller, pageCount } = props;
  const canvas = useRef<HTMLCanvasElement>(null);
  const { width, height } = dotsSize(pageCount);

  useEffect(() => {
    const element = canvas.current!;
    const context = element.getContext("2d")!;
    const density = devicePixelRatio;
    element.width = width * density;
    element.height = height * density;
    let activeDotColor = dotColor;

    const paint = (page: number) => {
      context.setTransform(density, 0, 0, density, 0, 0);
      context.clearRect(0, 0, width, height);
      for (const { x, diameter, selected } of layOutDots(page, pageCount)) {
        context.beginPath();
        context.arc(x, height / 2, diameter / 2, 0, 2 * Math.PI);
        context.globalAlpha = 1;
        context.fillStyle = dotColor;
        context.fill();
        context.globalAlpha = selected;
        context.fillStyle = activeDotColor;
        context.fill();
      }
    };
    // Asked for at once, the colour would have the whole page laid out an extra time.
    const frame = requestAnimationFrame(() => {
      activeDotColor = getComputedStyle(element).color;
      paint(controller.moved.value);
    });
    const stop = controller.moved.listen(paint);
    return () => {
      cancelAnimationFrame(frame);
      stop();
    };
  }, [controller, pageCount, width, height]);

  return (
    <canvas
      ref={canvas}
      aria-hidden
      style={{ width, height, color: "var(--primary)", pointerEvents: "none" }}
    />
  );
}
