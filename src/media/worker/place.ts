import type { Layer } from "../composition";

export type Context = OffscreenCanvasRenderingContext2D;

/** What a layer shows at some moment. */
export interface Picture {
  readonly width: number;
  readonly height: number;
  draw(context: Context, x: number, y: number, width: number, height: number): void;
  close(): void;
}

const whole = { x: 0, y: 0, width: 1, height: 1 };

/** Draws a layer's picture where it belongs: turned, mirrored, cropped and fitted into its box, in this order. */
export function place(context: Context, layer: Layer, picture: Picture): void {
  const { width: frameWidth, height: frameHeight } = context.canvas;
  const { box = whole, crop = whole, fit = "cover", turn = 0 } = layer;
  const width = box.width * frameWidth;
  const height = box.height * frameHeight;
  const isOnItsSide = turn % 180 !== 0;
  const turnedWidth = isOnItsSide ? picture.height : picture.width;
  const turnedHeight = isOnItsSide ? picture.width : picture.height;

  let scaleX = width / (turnedWidth * crop.width);
  let scaleY = height / (turnedHeight * crop.height);
  if (fit !== "fill") {
    scaleX = fit === "cover" ? Math.max(scaleX, scaleY) : Math.min(scaleX, scaleY);
    scaleY = scaleX;
  }
  const drawnWidth = turnedWidth * scaleX;
  const drawnHeight = turnedHeight * scaleY;
  const shownWidth = Math.min(width, drawnWidth * crop.width);
  const shownHeight = Math.min(height, drawnHeight * crop.height);
  const middleX = (box.x + box.width / 2) * frameWidth;
  const middleY = (box.y + box.height / 2) * frameHeight;

  context.save();
  context.beginPath();
  context.rect(middleX - shownWidth / 2, middleY - shownHeight / 2, shownWidth, shownHeight);
  context.clip();
  context.translate(
    middleX + (0.5 - crop.x - crop.width / 2) * drawnWidth,
    middleY + (0.5 - crop.y - crop.height / 2) * drawnHeight,
  );
  if (layer.isMirrored) context.scale(-1, 1);
  context.rotate((turn * Math.PI) / 180);
  const [across, down] = isOnItsSide ? [drawnHeight, drawnWidth] : [drawnWidth, drawnHeight];
  picture.draw(context, -across / 2, -down / 2, across, down);
  context.restore();
}
