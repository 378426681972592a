/*
 * Lays a layer's picture on a canvas. Box and crop are shares of the frame and of the picture, so
 * a layer looks alike at each size of the same shape. The stretch is found first, then a clip
 * around the box's middle, through which the whole picture is drawn.
 */
import type { Layer } from "../composition";
import type { Size } from "../sizes";

export type Context = OffscreenCanvasRenderingContext2D;

/** What a layer shows at some moment. */
export interface Picture {
  readonly width: number;
  readonly height: number;
  draw(context: Context, x: number, y: number, width: number, height: number): void;
  close(): void;
}

const whole = { x: 0, y: 0, width: 1, height: 1 };

/** How much a layer stretches its picture, along both sides. */
function stretchOf(
  { box = whole, crop = whole, fit = "cover" }: Layer,
  picture: Size,
  frame: Size,
): readonly [across: number, down: number] {
  // A whole picture of 1920 by 1080 in a frame of 1080 by 1920 gives 0.5625 across and 1.78 down.
  // Cover takes the larger and overflows the sides; the smaller would leave bars.
  const across = (box.width * frame.width) / (picture.width * crop.width);
  const down = (box.height * frame.height) / (picture.height * crop.height);
  if (fit === "fill") return [across, down];
  const both = fit === "cover" ? Math.max(across, down) : Math.min(across, down);
  return [both, both];
}

/** Draws a layer's picture where it belongs: mirrored, cropped, fitted into its box and turned with it, in this order. */
export function place(context: Context, layer: Layer, picture: Picture): void {
  const { width: frameWidth, height: frameHeight } = context.canvas;
  const { box = whole, crop = whole, angle = 0 } = layer;
  const width = box.width * frameWidth;
  const height = box.height * frameHeight;

  const [across, down] = stretchOf(layer, picture, context.canvas);
  const drawnWidth = picture.width * across;
  const drawnHeight = picture.height * down;
  // The box limits a picture that overflows it, the crop one that doesn't fill it.
  const shownWidth = Math.min(width, drawnWidth * crop.width);
  const shownHeight = Math.min(height, drawnHeight * crop.height);

  context.save();
  context.translate((box.x + box.width / 2) * frameWidth, (box.y + box.height / 2) * frameHeight);
  context.rotate(angle);
  context.beginPath();
  // Clipped before the next move, so that the clip stays centred on the box.
  context.rect(-shownWidth / 2, -shownHeight / 2, shownWidth, shownHeight);
  context.clip();
  // Brings the crop's middle to the box's: a crop of the right half, x 0.5 and width 0.5, moves
  // the picture left by a quarter of its drawn width.
  context.translate(
    (0.5 - crop.x - crop.width / 2) * drawnWidth,
    (0.5 - crop.y - crop.height / 2) * drawnHeight,
  );
  // Flips about the picture's own middle, so the crop counts from the mirrored picture's left
  // edge.
  if (layer.isMirrored) context.scale(-1, 1);
  picture.draw(context, -drawnWidth / 2, -drawnHeight / 2, drawnWidth, drawnHeight);
  context.restore();
}
