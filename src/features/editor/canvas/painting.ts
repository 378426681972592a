import type { Size } from "~/media/sizes";
import { type Matrix, multiplied, translation } from "./matrix";

/** Something that can be drawn in any size and stays sharp. Its own is in units of the canvas that it lies on. */
export interface Painting extends Size {
  /** Draws it with its upper left corner at the origin. */
  paint(context: CanvasRenderingContext2D): void;
  /** In how many milliseconds it looks different by itself; 0 where it won't any more. */
  readonly untilChange?: () => number;
}

/** A canvas that nobody sees. */
export function newCanvas({ width, height }: Size): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  canvas.lang = digitsAs;
  return canvas;
}

/** Of each canvas that texts are drawn on: some fonts would write ۴ and ۶ as in Urdu. */
export const digitsAs = "fa";

/** Draws a painting where `MovableItem` shows it: moved from the middle of its canvas by `transform`. */
export function paintAt(
  context: CanvasRenderingContext2D,
  canvas: Size,
  transform: Matrix,
  painting: Painting,
): void {
  const corner = {
    x: (canvas.width - painting.width) / 2,
    y: (canvas.height - painting.height) / 2,
  };
  context.save();
  context.transform(...multiplied(transform, translation(corner)));
  painting.paint(context);
  context.restore();
}

/** Phones draw no larger canvas. */
const mostPixels = 16_000_000;

/** A transparent picture of this size with what `paint` draws in units of the canvas. */
export async function pictureOf(
  canvas: Size,
  size: Size,
  paint: (context: CanvasRenderingContext2D) => void,
): Promise<Blob> {
  const share = Math.min(1, Math.sqrt(mostPixels / (size.width * size.height)));
  const picture = newCanvas({
    width: Math.round(size.width * share),
    height: Math.round(size.height * share),
  });
  const context = picture.getContext("2d")!;
  context.scale(picture.width / canvas.width, picture.height / canvas.height);
  paint(context);
  const file = await new Promise<Blob | null>((resolve) => picture.toBlob(resolve));
  // Phones keep the memory of a canvas until it is emptied.
  picture.width = 0;
  if (!file) throw new Error("The picture couldn't be written");
  return file;
}
