import { clamp } from "./point";

/** Where something is after so many seconds of moving, and whether it has arrived. */
export type Motion = (seconds: number) => { value: number; done: boolean };

export interface Spring {
  mass: number;
  stiffness: number;
  /** Above 1: it comes to rest without swinging past. */
  dampingRatio: number;
}

/** Carries what was let go to its place: sheets, zoom. */
export const flingSpring: Spring = { mass: 1, stiffness: 500, dampingRatio: 1.01 };

/** `tolerance` is the distance at which it counts as arrived; the velocity is in units per second. */
export function springMotion(
  spring: Spring,
  from: number,
  to: number,
  velocity: number,
  tolerance: number,
): Motion {
  const frequency = Math.sqrt(spring.stiffness / spring.mass);
  const spread = Math.sqrt(spring.dampingRatio ** 2 - 1);
  const fast = -frequency * (spring.dampingRatio + spread);
  const slow = -frequency * (spring.dampingRatio - spread);
  const slowPart = (velocity - fast * (from - to)) / (slow - fast);
  const fastPart = from - to - slowPart;
  return (seconds) => {
    const fastNow = fastPart * Math.exp(fast * seconds);
    const slowNow = slowPart * Math.exp(slow * seconds);
    const away = fastNow + slowNow;
    const speed = fast * fastNow + slow * slowNow;
    const done = Math.abs(away) < tolerance && Math.abs(speed) < 20 * tolerance;
    return { value: done ? to : to + away, done };
  };
}

/** A curve between 0 and 1, given by its two middle control points as in style sheets. */
export function cubicBezier(x1: number, y1: number, x2: number, y2: number): (progress: number) => number {
  const along = (a: number, b: number, t: number) =>
    3 * a * t * (1 - t) ** 2 + 3 * b * t ** 2 * (1 - t) + t ** 3;
  return (progress) => {
    if (progress <= 0 || progress >= 1) return clamp(progress, 0, 1);
    let low = 0;
    let high = 1;
    while (high - low > 1e-4) {
      const middle = (low + high) / 2;
      if (along(x1, x2, middle) < progress) low = middle;
      else high = middle;
    }
    return along(y1, y2, (low + high) / 2);
  };
}

export const ease = cubicBezier(0.25, 0.1, 0.25, 1);

/** Without a curve it moves evenly. */
export const timedMotion =
  (from: number, to: number, milliseconds: number, curve = (progress: number) => progress): Motion =>
  (seconds) => {
    const progress = Math.min(1, (seconds * 1000) / milliseconds);
    return { value: from + (to - from) * curve(progress), done: progress === 1 };
  };

/** A spring of damping below 1: what it pulls swings past its place before it rests. */
export function swingMotion(spring: Spring, from: number, to: number, tolerance: number): Motion {
  const frequency = Math.sqrt(spring.stiffness / spring.mass);
  const decay = spring.dampingRatio * frequency;
  const swing = Math.sqrt(frequency ** 2 - decay ** 2);
  return (seconds) => {
    const reach = Math.exp(-decay * seconds) * (from - to);
    const away = reach * (Math.cos(swing * seconds) + (decay / swing) * Math.sin(swing * seconds));
    const done = !(Math.abs(reach) > tolerance);
    return { value: done ? to : to + away, done };
  };
}
