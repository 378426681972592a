import type { Part } from "./composition";

export const whole: Part = { x: 0, y: 0, width: 1, height: 1 };

/** Where a part of something lies in a frame that shows another part of it, in fractions of that frame. */
export const partWithin = (part: Part, frame: Part): Part => ({
  x: (part.x - frame.x) / frame.width,
  y: (part.y - frame.y) / frame.height,
  width: part.width / frame.width,
  height: part.height / frame.height,
});
