import { useNotifier } from "../hooks/use-notifier";
import { dotsSize, layOutDots } from "./dot-layout";
import type { PagerController } from "./pager-controller";

/** A dot for each page of an album; they follow the pages while these move. */
export function PageDots({ controller, pageCount }: { controller: PagerController; pageCount: number }) {
  const dots = layOutDots(useNotifier(controller.moved), pageCount).map(({ x, diameter, selected }) => {
    const color = `color-mix(in srgb, var(--primary) ${100 * selected}%, #9e9e9e)`;
    return `radial-gradient(circle at ${x}px, ${color} ${diameter / 2 - 0.25}px, transparent ${diameter / 2 + 0.25}px)`;
  });
  return (
    <div
      aria-hidden
      style={{
        ...dotsSize(pageCount),
        backgroundImage: dots.join(),
        forcedColorAdjust: "none",
        pointerEvents: "none",
      }}
    />
  );
}
