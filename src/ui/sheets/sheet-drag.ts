import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { cubicBezier, flingSpring, springMotion, timedMotion } from "../motion/motion";
import { clamp } from "../motion/point";
import { hasRoomToScroll } from "../motion/room-to-scroll";

/** A faster release downwards closes the sheet wherever it is. */
const closingVelocity = 700;
const openingCurve = cubicBezier(0, 0, 0.2, 1);

/** Whether a sheet closes when it is let go, with `openness` between 0 and 1 and the velocity counted downwards. */
export const closesOnRelease = (openness: number, velocity: number): boolean =>
  velocity > closingVelocity || openness < 0.5;

/**
 * Lets a sheet follow the finger down; let go, it closes or comes back. What scrolls inside it comes first, until it
 * is at its top. `frame` holds the barrier and the sheet, and its `data-drag` switches their own animations off.
 */
export function listenToSheetDrag(frame: HTMLElement, close: () => void): () => void {
  const [barrier, sheet] = frame.children as unknown as [HTMLElement, HTMLElement];
  let openness = 1;
  let height = 1;
  let animation: Animation | null = null;

  const show = (next: number) => {
    openness = clamp(next, 0, 1);
    sheet.style.transform = `translate3d(0,${(1 - openness) * 100}%,0)`;
    barrier.style.opacity = String(openness);
  };
  const endGestures = listenToGesture(sheet, {
    axis: "y",
    accepts: (movement, target) =>
      openness < 1 || (movement.y > 0 && !hasRoomToScroll(target, sheet, "y", false)),
    start() {
      animation?.stop();
      height = sheet.offsetHeight || 1;
      // It may have been on its way up.
      show(1 - new DOMMatrix(getComputedStyle(sheet).transform).m42 / height);
      frame.dataset.drag = "held";
    },
    update: ({ delta }) => show(openness - delta.y / height),
    end({ y: velocity }) {
      if (closesOnRelease(openness, velocity)) {
        const speed = velocity > closingVelocity ? velocity / height : 1;
        animation = animate(springMotion(flingSpring, openness, 0, -speed, 1 / height), show);
        frame.dataset.drag = "flung";
        close();
      } else animation = animate(timedMotion(openness, 1, 1 + 250 * (1 - openness), openingCurve), show);
    },
  });
  return () => {
    animation?.stop();
    endGestures();
  };
}
