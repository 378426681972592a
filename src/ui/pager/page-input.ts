import { listenToGesture } from "../motion/gesture";
import { listenToKeys } from "../motion/listen-to-keys";
import { hasRoomToScroll } from "../motion/room-to-scroll";
import type { PreloadPageController } from "./preload-page-controller";

/** Lets finger, mouse, wheel and keys move the pages of an element. */
export function listenToPageInput(
  element: HTMLElement,
  controller: PreloadPageController,
  axis: "x" | "y",
): () => void {
  const rightToLeft = axis === "x" && element.matches(":dir(rtl)");
  // A finger draws the next page in, so it moves against the pages' count.
  const dragSign = rightToLeft ? 1 : -1;

  const endGestures = listenToGesture(element, {
    axis,
    fromTouch: axis === "x",
    down: () => controller.hold(),
    letGo: () => controller.release(),
    update: ({ delta }) => controller.drag(dragSign * delta[axis]),
    end: (velocity) => controller.endDrag(dragSign * velocity[axis]),
  });

  const turnWheel = (event: WheelEvent) => {
    const { deltaX, deltaY, deltaMode } = event;
    const [along, across] = axis === "y" ? [deltaY, deltaX] : [deltaX, deltaY];
    if (event.ctrlKey || Math.abs(along) <= Math.abs(across)) return;
    if (hasRoomToScroll(event.target as Element, element, axis, along > 0)) return;
    event.preventDefault();
    event.stopPropagation();
    const pixels = deltaMode === WheelEvent.DOM_DELTA_LINE ? along * 40 : along;
    controller.wheel(rightToLeft ? -pixels : pixels, event.timeStamp);
  };

  const steps: Record<string, number> =
    axis === "y"
      ? { ArrowDown: 1, PageDown: 1, ArrowUp: -1, PageUp: -1 }
      : { ArrowRight: rightToLeft ? -1 : 1, ArrowLeft: rightToLeft ? 1 : -1 };
  const endKeys = listenToKeys(element, (key) => {
    const step = steps[key];
    if (step) void controller.animateToPage(Math.floor(controller.moved.value) + step, 200);
    return step !== undefined;
  });

  element.addEventListener("wheel", turnWheel);
  return () => {
    endGestures();
    element.removeEventListener("wheel", turnWheel);
    endKeys();
  };
}
