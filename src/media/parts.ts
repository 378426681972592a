import type { Part } from "./composition";

export const whole: Part = { x: 0, y: 0, width: 1, height: 1 };

/** In the middle of a picture, a little smaller than its shorter side. */
export function middleSquare({ width, height }: { width: number; height: number }): Part {
  const side = 0.9 * Math.min(width, height);
  const [across, down] = [side / width, side / height];
  return { x: (1 - across) / 2, y: (1 - down) / 2, width: across, height: down };
}

/** Where a part of something lies in a frame that shows another part of it, in fractions of that frame. */
export const partWithin = (part: Part, frame: Part): Part => ({
  x: (part.x - frame.x) / frame.width,
  y: (part.y - frame.y) / frame.height,
  width: part.width / frame.width,
  height: part.height / frame.height,
});
