import type { Size } from "~/media/sizes";
import { clamp, minus, type Point, plus, times } from "../motion/point";

/** How far a picture is zoomed, and how far its centre lies from that of the box around it. */
export interface Zoom {
  scale: number;
  offset: Point;
}

export interface ZoomLimits {
  /** Between these two the zoom may rest. */
  min: number;
  max: number;
  /** As far as fingers can pinch it; let go, it springs back between the other two. */
  pinchMin: number;
  pinchMax: number;
}

/** The size at which a picture is seen whole in its box. */
export function fittedSize(picture: Size, box: Size): Size {
  const scale = Math.min(box.width / picture.width, box.height / picture.height);
  return { width: picture.width * scale, height: picture.height * scale };
}

/** The picture moves no further than until its edges reach the box's; where it is smaller it stays in the middle. */
export function keptInside({ scale, offset }: Zoom, fitted: Size, box: Size): Zoom {
  const room = (size: number, around: number) => Math.max(0, (size * scale - around) / 2);
  const x = room(fitted.width, box.width);
  const y = room(fitted.height, box.height);
  return { scale, offset: { x: clamp(offset.x, -x, x), y: clamp(offset.y, -y, y) } };
}

/** Zooms so that the picture stays where it is under the focal point, which counts from the middle of the box. */
export function zoomedAbout(start: Zoom, focalPoint: Point, scale: number): Zoom {
  const away = times(minus(start.offset, focalPoint), scale / start.scale);
  return { scale, offset: plus(focalPoint, away) };
}
