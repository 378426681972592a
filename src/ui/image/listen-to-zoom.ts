import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { listenToKeys } from "../motion/listen-to-keys";
import { flingSpring, springMotion } from "../motion/motion";
import { minus, origin, type Point, plus, times } from "../motion/point";
import {
  clampScale,
  fittedSize,
  type GestureConfig,
  type GestureDetails,
  keptInside,
  zoomedAbout,
} from "./zoom-geometry";

/** A pan that is released at least this fast goes on for `inertialSpeed` pixels. */
const flingVelocity = 400;
const inertialSpeed = 100;
const unzoomed: GestureDetails = { totalScale: 1, offset: origin };

/** Lets fingers, mouse, wheel and keys zoom and move the image in a box. */
export function listenToZoom(
  box: HTMLElement,
  image: () => HTMLImageElement | null,
  config: () => GestureConfig,
): () => void {
  let details = unzoomed;
  let size = { width: 0, height: 0 };
  /** `focus` is the focal point as it lies to the middle of the box. */
  let start = { details, focalPoint: origin, focus: origin };
  let isPan = false;
  let animation: Animation | null = null;

  const show = (next: GestureDetails) => {
    const element = image();
    if (!element?.naturalWidth) return;
    const picture = { width: element.naturalWidth, height: element.naturalHeight };
    details = keptInside(next, fittedSize(picture, size), size);
    const { totalScale, offset } = details;
    element.style.transform = `translate3d(${offset.x}px,${offset.y}px,0) scale(${totalScale})`;
  };
  const stop = () => animation?.stop();
  const begin = (focalPoint: Point) => {
    stop();
    start = { details, focalPoint, focus: minus(focalPoint, middle()) };
  };
  const zoom = (scale: number) => {
    const { animationMinScale, animationMaxScale } = config();
    const totalScale = clampScale(start.details.totalScale * scale, animationMinScale, animationMaxScale);
    show(zoomedAbout(start.details, start.focus, totalScale));
  };
  const run = (velocity: number, step: (share: number) => GestureDetails) => {
    animation = animate(springMotion(flingSpring, 0, 1, velocity, 0.001), (share) => show(step(share)));
  };
  const release = (velocity: Point) => {
    const { totalScale: from, offset } = details;
    const { minScale, maxScale } = config();
    const target = clampScale(from, minScale, maxScale);
    const speed = Math.hypot(velocity.x, velocity.y);
    if (target !== from) {
      run(Math.abs(from - target) / target, (share) => ({
        totalScale: from + (target - from) * share,
        offset: details.offset,
      }));
    } else if (isPan && speed >= flingVelocity) {
      const way = times(velocity, inertialSpeed / speed);
      run(0.4, (share) => ({ totalScale: from, offset: plus(offset, times(way, share)) }));
    }
  };
  const middle = (): Point => {
    const { left, top, width, height } = box.getBoundingClientRect();
    return { x: left + width / 2, y: top + height / 2 };
  };

  const endGestures = listenToGesture(box, {
    down: stop,
    start: begin,
    update({ focalPoint, scale }) {
      isPan = scale === 1;
      if (isPan) {
        const offset = plus(start.details.offset, minus(focalPoint, start.focalPoint));
        show({ totalScale: details.totalScale, offset });
      } else zoom(scale);
    },
    end: release,
  });
  const step = (focalPoint: Point, scale: number) => {
    begin(focalPoint);
    isPan = false;
    zoom(scale);
    release(origin);
  };
  const turnWheel = (event: WheelEvent) => {
    const { deltaX, deltaY } = event;
    event.preventDefault();
    event.stopPropagation();
    const turn = Math.abs(deltaY) > Math.abs(deltaX) ? deltaY : deltaX;
    step({ x: event.clientX, y: event.clientY }, 1 + turn / 1000);
  };
  const reset = () => {
    stop();
    show(unzoomed);
  };
  const endKeys = listenToKeys(box, (key) => {
    if (key === "+" || key === "=") step(middle(), 1.2);
    else if (key === "-") step(middle(), 1 / 1.2);
    else if (key === "0") reset();
    else return false;
    return true;
  });
  const resized = new ResizeObserver(([view]) => {
    size = view!.contentRect;
    show(details);
  });
  resized.observe(box);
  box.addEventListener("wheel", turnWheel);
  box.addEventListener("dblclick", reset);
  return () => {
    stop();
    endGestures();
    endKeys();
    resized.disconnect();
    box.removeEventListener("wheel", turnWheel);
    box.removeEventListener("dblclick", reset);
  };
}
