import { type Animation, animate } from "../motion/animate";
import { listenToGesture } from "../motion/gesture";
import { listenToKeys } from "../motion/listen-to-keys";
import { flingSpring, springMotion } from "../motion/motion";
import { clamp, minus, origin, type Point, plus, times } from "../motion/point";
import { wheelGrowth } from "../motion/wheel-growth";
import { fittedSize, keptInside, type Zoom, type ZoomLimits, zoomedAbout } from "./zoom-geometry";

/** A pan that is released at least this fast goes on for `flingWay` pixels. */
const flingVelocity = 400;
const flingWay = 100;
const unzoomed: Zoom = { scale: 1, offset: origin };

/** Lets fingers, mouse, wheel and keys zoom and move the image in a box. */
export function listenToZoom(
  box: HTMLElement,
  image: () => HTMLImageElement | null,
  limits: () => ZoomLimits,
): () => void {
  let zoom = unzoomed;
  let size = { width: 0, height: 0 };
  /** `focus` is the focal point as it lies to the middle of the box. */
  let start = { zoom, focalPoint: origin, focus: origin };
  let isPan = false;
  let animation: Animation | null = null;

  const show = (next: Zoom) => {
    const element = image();
    if (!element?.naturalWidth) return;
    const picture = { width: element.naturalWidth, height: element.naturalHeight };
    zoom = keptInside(next, fittedSize(picture, size), size);
    const { scale, offset } = zoom;
    element.style.transform = `translate3d(${offset.x}px,${offset.y}px,0) scale(${scale})`;
  };
  const stop = () => animation?.stop();
  const begin = (focalPoint: Point) => {
    stop();
    start = { zoom, focalPoint, focus: minus(focalPoint, middle()) };
  };
  const pinch = (growth: number) => {
    const { pinchMin, pinchMax } = limits();
    const scale = clamp(start.zoom.scale * growth, pinchMin, pinchMax);
    show(zoomedAbout(start.zoom, start.focus, scale));
  };
  const run = (velocity: number, step: (share: number) => Zoom) => {
    animation = animate(springMotion(flingSpring, 0, 1, velocity, 0.001), (share) => show(step(share)));
  };
  const release = (velocity: Point) => {
    const { scale: from, offset } = zoom;
    const { min, max } = limits();
    const target = clamp(from, min, max);
    const speed = Math.hypot(velocity.x, velocity.y);
    if (target !== from) {
      run(Math.abs(from - target) / target, (share) => ({
        scale: from + (target - from) * share,
        offset: zoom.offset,
      }));
    } else if (isPan && speed >= flingVelocity) {
      const way = times(velocity, flingWay / speed);
      run(0.4, (share) => ({ scale: from, offset: plus(offset, times(way, share)) }));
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
        const offset = plus(start.zoom.offset, minus(focalPoint, start.focalPoint));
        show({ scale: zoom.scale, offset });
      } else pinch(scale);
    },
    end: release,
  });
  const step = (focalPoint: Point, growth: number) => {
    begin(focalPoint);
    isPan = false;
    pinch(growth);
    release(origin);
  };
  const turnWheel = (event: WheelEvent) => {
    const { deltaX, deltaY } = event;
    event.preventDefault();
    event.stopPropagation();
    const turn = Math.abs(deltaY) > Math.abs(deltaX) ? deltaY : deltaX;
    step({ x: event.clientX, y: event.clientY }, wheelGrowth(turn, event));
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
    show(zoom);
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
