import type { Part } from "~/media/composition";
import { clamp, type Point } from "../motion/point";

export interface Rect {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The frame, and the picture under it, which always covers the frame. */
export interface Crop {
  frame: Rect;
  image: Rect;
}

export const handles = [
  "topLeft",
  "topRight",
  "bottomLeft",
  "bottomRight",
  "top",
  "left",
  "bottom",
  "right",
] as const;
export type Handle = (typeof handles)[number];

const maxScale = 5;
const smallestSide = 60;

export const widthOf = ({ left, right }: Rect): number => right - left;
export const heightOf = ({ top, bottom }: Rect): number => bottom - top;
const centerOf = ({ left, top, right, bottom }: Rect): Point => ({
  x: (left + right) / 2,
  y: (top + bottom) / 2,
});

const rectAround = ({ x, y }: Point, width: number, height: number): Rect => ({
  left: x - width / 2,
  top: y - height / 2,
  right: x + width / 2,
  bottom: y + height / 2,
});

/** The largest rectangle of these proportions in the middle of another. */
export function fittedRect(around: Rect, width: number, height: number): Rect {
  const scale = Math.min(widthOf(around) / width, heightOf(around) / height);
  return rectAround(centerOf(around), width * scale, height * scale);
}

export const partOf = (whole: Rect, { x, y, width, height }: Part): Rect => ({
  left: whole.left + x * widthOf(whole),
  top: whole.top + y * heightOf(whole),
  right: whole.left + (x + width) * widthOf(whole),
  bottom: whole.top + (y + height) * heightOf(whole),
});

/** Grows and moves the picture no more than it takes to cover the frame. */
function covering(image: Rect, frame: Rect): Rect {
  const growth = Math.max(1, widthOf(frame) / widthOf(image), heightOf(frame) / heightOf(image));
  const width = widthOf(image) * growth;
  const height = heightOf(image) * growth;
  const { x, y } = centerOf(image);
  const middle = {
    x: clamp(x, frame.right - width / 2, frame.left + width / 2),
    y: clamp(y, frame.bottom - height / 2, frame.top + height / 2),
  };
  return rectAround(middle, width, height);
}

export const movedImage = ({ frame, image }: Crop, { x, y }: Point): Crop => ({
  frame,
  image: covering(
    { left: image.left + x, top: image.top + y, right: image.right + x, bottom: image.bottom + y },
    frame,
  ),
});

/** Zooms about the point of the picture that is nearest to the fingers. `fittedWidth` is the picture's unzoomed one. */
export function zoomedImage(
  { frame, image }: Crop,
  focalPoint: Point,
  step: number,
  fittedWidth: number,
): Crop {
  const factor = Math.min(step, (maxScale * fittedWidth) / widthOf(image));
  const x = clamp(focalPoint.x, image.left, image.right);
  const y = clamp(focalPoint.y, image.top, image.bottom);
  const zoomed = {
    left: x - (x - image.left) * factor,
    top: y - (y - image.top) * factor,
    right: x + (image.right - x) * factor,
    bottom: y + (image.bottom - y) * factor,
  };
  return { frame, image: covering(zoomed, frame) };
}

/** Brings the frame to another place and size; the picture goes along, so that the same part stays in the frame. */
export function recentred({ frame, image }: Crop, next: Rect): Crop {
  const scale = widthOf(next) / widthOf(frame);
  const from = centerOf(frame);
  const to = centerOf(next);
  const away = centerOf(image);
  const middle = { x: to.x + (away.x - from.x) * scale, y: to.y + (away.y - from.y) * scale };
  return { frame: next, image: rectAround(middle, widthOf(image) * scale, heightOf(image) * scale) };
}

/** The frame after a handle was dragged: never smaller than a thumb, never beyond the picture. */
export function draggedFrame({ frame, image }: Crop, handle: Handle, { x, y }: Point, ratio?: number): Rect {
  const next = { ...frame };
  const side = handle.toLowerCase();
  if (side.includes("left")) next.left = Math.min(frame.left + x, frame.right - smallestSide);
  if (side.includes("right")) next.right = Math.max(frame.right + x, frame.left + smallestSide);
  if (side.includes("top")) next.top = Math.min(frame.top + y, frame.bottom - smallestSide);
  if (side.includes("bottom")) next.bottom = Math.max(frame.bottom + y, frame.top + smallestSide);
  const inside = {
    left: Math.max(next.left, image.left),
    top: Math.max(next.top, image.top),
    right: Math.min(next.right, image.right),
    bottom: Math.min(next.bottom, image.bottom),
  };
  return ratio ? withRatio(inside, handle, { x, y }, image, ratio) : inside;
}

/** The side or corner opposite the dragged one stays. */
function withRatio(frame: Rect, handle: Handle, move: Point, image: Rect, ratio: number): Rect {
  const isCorner = /[LR]/.test(handle);
  const isByHeight = isCorner ? Math.abs(move.x) < Math.abs(move.y) : handle === "top" || handle === "bottom";
  const width = isByHeight
    ? Math.max(smallestSide, Math.min(heightOf(frame) * ratio, widthOf(image)))
    : Math.max(smallestSide, Math.min(widthOf(frame) / ratio, heightOf(image))) * ratio;
  const height = width / ratio;
  const { x, y } = centerOf(frame);
  const side = handle.toLowerCase();
  const left = side.includes("left")
    ? frame.right - width
    : side.includes("right")
      ? frame.left
      : x - width / 2;
  const top = side.includes("top")
    ? frame.bottom - height
    : side.includes("bottom")
      ? frame.top
      : y - height / 2;
  return { left, top, right: left + width, bottom: top + height };
}

/** Near the largest zoom the frame may still grow, but not shrink: the picture would have to be zoomed further. */
export function allowsFrame({ frame, image }: Crop, next: Rect, layout: Rect, fittedWidth: number): boolean {
  const target = fittedRect(layout, widthOf(next), heightOf(next));
  const scale = (widthOf(target) / widthOf(frame)) * (widthOf(image) / fittedWidth);
  return scale <= maxScale || widthOf(next) > widthOf(frame) || heightOf(next) > heightOf(frame);
}

export const liesWithin = (inner: Rect, outer: Rect): boolean =>
  inner.left > outer.left - 0.01 &&
  inner.top > outer.top - 0.01 &&
  inner.right < outer.right + 0.01 &&
  inner.bottom < outer.bottom + 0.01;
