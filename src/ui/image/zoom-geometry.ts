import { minus, type Point, plus, times } from "../motion/point";

export interface Size {
  width: number;
  height: number;
}

/** How far a picture is zoomed, and how far its centre lies from that of the box around it. */
export interface GestureDetails {
  totalScale: number;
  offset: Point;
}

export interface GestureConfig {
  /** Between these two the zoom may rest. */
  minScale: number;
  maxScale: number;
  /** As far as fingers can pinch it; let go, it springs back between the other two. */
  animationMinScale: number;
  animationMaxScale: number;
}

export const clampScale = (scale: number, lower: number, upper: number): number =>
  Math.min(Math.max(scale, lower), upper);

/** The size at which a picture is seen whole in its box. */
export function fittedSize(picture: Size, box: Size): Size {
  const scale = Math.min(box.width / picture.width, box.height / picture.height);
  return { width: picture.width * scale, height: picture.height * scale };
}

/** The picture moves no further than until its edges reach the box's; where it is smaller it stays in the middle. */
export function keptInside({ totalScale, offset }: GestureDetails, fitted: Size, box: Size): GestureDetails {
  const room = (size: number, around: number) => Math.max(0, (size * totalScale - around) / 2);
  const x = room(fitted.width, box.width);
  const y = room(fitted.height, box.height);
  return { totalScale, offset: { x: clampScale(offset.x, -x, x), y: clampScale(offset.y, -y, y) } };
}

/** Zooms so that the picture stays where it is under the focal point, which counts from the middle of the box. */
export function zoomedAbout(start: GestureDetails, focalPoint: Point, totalScale: number): GestureDetails {
  const away = times(minus(start.offset, focalPoint), totalScale / start.totalScale);
  return { totalScale, offset: plus(focalPoint, away) };
}
