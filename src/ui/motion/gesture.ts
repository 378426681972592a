import { isEnlarged } from "./enlarged";
import { minus, origin, type Point, plus, times } from "./point";
import { VelocityTracker } from "./velocity";

/** What the fingers have done since the gesture began, or since one of them joined or left. */
interface GestureUpdate {
  /** The middle between the fingers, in the window. */
  focalPoint: Point;
  /** How far it went since the last update. */
  delta: Point;
  /** Exactly 1 with one finger. */
  scale: number;
  /** In radians; exactly 0 with one finger. */
  rotation: number;
}

interface GestureHandlers {
  /** A drag with one finger along this axis; movement across it is left to others. Without it, any number of fingers. */
  axis?: "x" | "y";
  /** Movement counts from where the finger came down, not from where it became a drag. Always so without an axis. */
  fromTouch?: boolean;
  /** Once a finger is on the element, the others may come down anywhere in here: small things are pinched with ease. */
  around?: HTMLElement;
  /** For handles, which are there to be dragged: the first movement is a drag already. */
  atOnce?: boolean;
  /** What fingers do is left to the browser. */
  isForMouse?: boolean;
  /** Whether the movement so far may begin the gesture. A gesture that declines is offered to those around it. */
  accepts?(movement: Point, target: Element, fingers: number): boolean;
  /** A finger touches; nothing is decided yet. */
  down?(): void;
  /** The touch ended without a gesture. */
  letGo?(): void;
  /** Called again with a new focal point when a finger joins or leaves. */
  start?(focalPoint: Point): void;
  update(update: GestureUpdate): void;
  /** With the velocity of the release in pixels per second, zero unless it was a fling. */
  end(velocity: Point): void;
}

/** How far a pointer goes before it is more than a tap. */
const slop = { mouse: 3, pen: 8, touch: 10 } as const;

/** A slower release is no fling. */
const minFlingVelocity = 50;

/** The gesture that has taken a pointer; the others leave it alone from then on. */
const owners = new Map<number, object>();

/** Whether a pointer drags something by now. */
export const isDragging = (pointerId: number): boolean => owners.has(pointerId);

/** From now on a pointer drags nothing, until it is released. */
export function keepStill(pointerId: number): void {
  const released = new AbortController();
  const free = (event: PointerEvent) => {
    if (event.pointerId !== pointerId) return;
    owners.delete(pointerId);
    released.abort();
  };
  owners.set(pointerId, {});
  addEventListener("pointerup", free, { signal: released.signal });
  addEventListener("pointercancel", free, { signal: released.signal });
}

/**
 * Recognises gestures of fingers, pen and mouse on an element. Of several elements under the same finger the innermost
 * that accepts the movement gets it. What the browser would do with such a movement is switched off for the element.
 */
export function listenToGesture(element: HTMLElement, handlers: GestureHandlers): () => void {
  const { axis, around, isForMouse } = handlers;
  const own = {};
  const pointers = new Map<number, Point>();
  let following: AbortController | null = null;
  let velocity = new VelocityTracker();
  let target: Element = element;
  let running = false;
  /** What scale, rotation and movement count from. */
  let begin = hand([]);
  let last = origin;

  if (!isForMouse) element.style.touchAction = axis ? `var(--drag-${axis})` : "none";

  function rebase(): void {
    begin = hand([...pointers.values()]);
    last = begin.focalPoint;
    velocity = new VelocityTracker();
    if (running) handlers.start?.(last);
  }

  function down(event: PointerEvent): void {
    if (event.pointerType === "mouse" && (event.button !== 0 || isTyping(event.target))) return;
    if (isForMouse && event.pointerType !== "mouse") return;
    if (axis && pointers.size > 0) {
      // Two fingers enlarge the page.
      if (!running) giveUp();
      return;
    }
    const first = pointers.size === 0;
    pointers.set(event.pointerId, place(event));
    if (first) {
      target = event.target as Element;
      follow();
      handlers.down?.();
    }
    if (running) owners.set(event.pointerId, own);
    rebase();
    velocity.add(event.timeStamp, last);
  }

  function giveUp(): void {
    pointers.clear();
    following?.abort();
    handlers.letGo?.();
  }

  function join(event: PointerEvent): void {
    if (pointers.size === 0 || element.contains(event.target as Element)) return;
    owners.set(event.pointerId, own);
    down(event);
  }

  function begins(movement: Point, pointerType: string): boolean {
    const far = handlers.atOnce ? 0 : (slop[pointerType as keyof typeof slop] ?? slop.touch);
    if (axis) {
      if (pointerType === "touch" && isEnlarged()) return false;
      const along = Math.abs(movement[axis]);
      if (along < far || along < Math.abs(movement[axis === "x" ? "y" : "x"])) return false;
    } else if (pointers.size === 1 && Math.hypot(movement.x, movement.y) < far) return false;
    return handlers.accepts?.(movement, target, pointers.size) ?? true;
  }

  function move(event: PointerEvent): void {
    if (!pointers.has(event.pointerId)) return;
    const owner = owners.get(event.pointerId);
    if (owner && owner !== own) {
      leave(event);
      return;
    }
    pointers.set(event.pointerId, place(event));
    const now = hand([...pointers.values()]);
    velocity.add(event.timeStamp, now.focalPoint);
    if (!running) {
      if (!begins(minus(now.focalPoint, begin.focalPoint), event.pointerType)) return;
      running = true;
      for (const pointerId of pointers.keys()) owners.set(pointerId, own);
      if (axis && !handlers.fromTouch) last = now.focalPoint;
      handlers.start?.(last);
    }
    const delta = minus(now.focalPoint, last);
    last = now.focalPoint;
    const pinching = pointers.size > 1;
    handlers.update({
      focalPoint: last,
      delta,
      scale: pinching ? now.span / begin.span : 1,
      rotation: pinching ? now.angle - begin.angle : 0,
    });
  }

  function leave(event: PointerEvent): void {
    if (!pointers.delete(event.pointerId)) return;
    if (owners.get(event.pointerId) === own) owners.delete(event.pointerId);
    if (pointers.size > 0) {
      rebase();
      return;
    }
    following?.abort();
    if (running) {
      running = false;
      swallowClick();
      const release = velocity.at(event.timeStamp);
      const speed = axis ? Math.abs(release[axis]) : Math.hypot(release.x, release.y);
      handlers.end(event.type === "pointerup" && speed >= minFlingVelocity ? release : origin);
    } else handlers.letGo?.();
  }

  /** In the window: the finger may leave the element, and the element that it touched may go. */
  function follow(): void {
    following = new AbortController();
    const options = { signal: following.signal };
    addEventListener("pointermove", move, options);
    addEventListener("pointerup", leave, options);
    addEventListener("pointercancel", leave, options);
  }

  // Else what lies under the finger might scroll, and the browser would take the next tap for the end of a fling.
  const keepFromBrowser = (event: TouchEvent) => {
    if (running && event.cancelable) event.preventDefault();
  };
  element.addEventListener("pointerdown", down);
  around?.addEventListener("pointerdown", join, { capture: true });
  element.addEventListener("dragstart", preventDefault);
  element.addEventListener("touchmove", keepFromBrowser, { passive: false });
  return () => {
    element.removeEventListener("pointerdown", down);
    around?.removeEventListener("pointerdown", join, { capture: true });
    element.removeEventListener("dragstart", preventDefault);
    element.removeEventListener("touchmove", keepFromBrowser);
    following?.abort();
    for (const pointerId of pointers.keys()) if (owners.get(pointerId) === own) owners.delete(pointerId);
  };
}

const preventDefault = (event: Event) => event.preventDefault();

const place = (event: PointerEvent): Point => ({ x: event.clientX, y: event.clientY });

/** In a text field the mouse marks text. */
const isTyping = (target: EventTarget | null): boolean =>
  target instanceof Element && target.closest("input, textarea, [contenteditable]") !== null;

function hand(fingers: readonly Point[]) {
  const focalPoint = times(fingers.reduce(plus, origin), 1 / Math.max(1, fingers.length));
  const [first = origin, second = first] = fingers;
  const distances = fingers.map((finger) => Math.hypot(finger.x - focalPoint.x, finger.y - focalPoint.y));
  return {
    focalPoint,
    span: Math.max(1, distances.reduce((sum, distance) => sum + distance, 0) / Math.max(1, fingers.length)),
    angle: Math.atan2(second.y - first.y, second.x - first.x),
  };
}

/** The click that the browser makes of a released mouse isn't meant for what lies under it. */
function swallowClick(): void {
  const done = new AbortController();
  const options = { capture: true, signal: done.signal };
  addEventListener(
    "click",
    (event) => {
      event.stopPropagation();
      event.preventDefault();
      done.abort();
    },
    options,
  );
  addEventListener("pointerdown", () => done.abort(), options);
  addEventListener("keydown", () => done.abort(), options);
}
