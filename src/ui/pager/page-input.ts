import { listenToGesture } from "../motion/gesture";
import { hasRoomToScroll } from "../motion/room-to-scroll";
import type { PagerController } from "./pager-controller";

export const isRightToLeft = (element: Element): boolean => element.matches(":dir(rtl)");

/** Lets finger, mouse and wheel move the pages of an element. */
export function listenToPageInput(
  element: HTMLElement,
  controller: PagerController,
  axis: "x" | "y",
): () => void {
  const rightToLeft = axis === "x" && isRightToLeft(element);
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

  element.addEventListener("wheel", turnWheel);
  return () => {
    endGestures();
    element.removeEventListener("wheel", turnWheel);
  };
}
