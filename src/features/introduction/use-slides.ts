import { useEffect, useRef, useState } from "react";
import { animate } from "~/ui/motion/animate";
import { listenToGesture } from "~/ui/motion/gesture";
import { timedMotion } from "~/ui/motion/motion";
import { dragUpdate, firstSlide, follow, type SlideUpdate, settling } from "./slides";

type Tap = "tapOnLeftScreen" | "tapOnRightScreen";

/** The pages as fingers and buttons have moved them; `surface` is what the finger drags on. */
export function useSlides(count: number) {
  const [slides, setSlides] = useState(firstSlide);
  const latest = useRef(slides);
  const surface = useRef<HTMLDivElement>(null);
  const stop = useRef(() => {});
  /** A tap goes on from where the last drag ended. */
  const dragged = useRef(0);

  const add = useRef((update: SlideUpdate) => {
    const next = follow(latest.current, update, count);
    if (next === latest.current) return;
    latest.current = next;
    setSlides(next);
    if (next.last === "doneDragging" || next.last.startsWith("tap")) settle();
  }).current;

  const settle = () => {
    const { direction, slidePercent } = latest.current;
    const { to, milliseconds } = settling(latest.current);
    const motion = timedMotion(slidePercent, to, Math.max(1, milliseconds), (progress) =>
      Math.min(1, progress),
    );
    const animation = animate(motion, (value) => add({ type: "animating", direction, slidePercent: value }));
    stop.current = animation.stop;
    void animation.finished.then(() => add({ type: "doneAnimating", direction, slidePercent }));
  };

  useEffect(() => {
    let start = 0;
    const end = listenToGesture(surface.current!, {
      axis: "x",
      start: ({ x }) => {
        start = x;
      },
      update: ({ focalPoint }) => {
        const update = dragUpdate(start - focalPoint.x, latest.current.active, count);
        dragged.current = update.slidePercent;
        add(update);
      },
      end: () => add({ type: "doneDragging", direction: "none", slidePercent: dragged.current }),
    });
    return () => {
      end();
      stop.current();
    };
  }, [add, count]);

  return {
    slides,
    surface,
    tap: (type: Tap) => add({ type, direction: "none", slidePercent: dragged.current }),
    turn: (type: Tap) => add({ type, direction: "none", slidePercent: latest.current.slidePercent }),
  };
}
