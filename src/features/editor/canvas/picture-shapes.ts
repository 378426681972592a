import type { Size } from "~/media/sizes";
import type { Point } from "~/ui/motion/point";

/** What a picture on a canvas is cut to, in the order in which taps go through them. */
export const pictureShapes = ["whole", "rounded", "circle", "heart", "star"] as const;
export type PictureShape = (typeof pictureShapes)[number];

/** The outline of a shape within a picture that begins at the origin. */
export function shapePath(shape: PictureShape, { width, height }: Size): Path2D {
  const path = new Path2D();
  const side = Math.min(width, height);
  const center = { x: width / 2, y: height / 2 };
  if (shape === "whole") path.rect(0, 0, width, height);
  else if (shape === "rounded") path.roundRect(0, 0, width, height, Math.min(40, side / 4));
  else if (shape === "circle") path.arc(center.x, center.y, side / 2, 0, 2 * Math.PI);
  else if (shape === "star") traceStar(path, center, side / 2);
  else if (width > height) traceHeart(path, center, 0.6 * side, wideHeart);
  else traceHeart(path, { x: center.x, y: 0.6 * height }, 0.6 * side, tallHeart);
  return path;
}

function traceStar(path: Path2D, { x, y }: Point, radius: number): void {
  for (let corner = 0; corner < 10; corner++) {
    const angle = ((corner - 2.5) * Math.PI) / 5;
    const length = corner % 2 === 0 ? radius : radius / 2;
    path.lineTo(x + length * Math.cos(angle), y + length * Math.sin(angle));
  }
  path.closePath();
}

/** The notch above the centre, and what bends the left side from there to the tip. */
const wideHeart = { notch: -0.6, bends: [-0.3, -1.2, -1.2, -0.3] } as const;
const tallHeart = { notch: -0.4, bends: [-0.8, -0.8, -0.8, 0.2] } as const;

function traceHeart(path: Path2D, { x, y }: Point, size: number, heart: typeof wideHeart | typeof tallHeart) {
  const [x1, y1, x2, y2] = heart.bends;
  for (const side of [1, -1]) {
    path.moveTo(x, y + heart.notch * size);
    path.bezierCurveTo(
      x + side * x1 * size,
      y + y1 * size,
      x + side * x2 * size,
      y + y2 * size,
      x,
      y + 0.6 * size,
    );
  }
}
