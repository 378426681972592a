import type { Size } from "~/media/sizes";
import { fittedSize } from "~/ui/image/zoom-geometry";
import type { Painting } from "./painting";
import { type PictureShape, shapePath } from "./picture-shapes";

/** A picture that lies on a canvas, as large as this in its units. */
export interface PlacedPicture extends Size {
  readonly file: Blob;
  readonly shape: PictureShape;
}

/** Pixels of the longest side; a picture that lies on another needs no more. */
const mostPixels = 2048;

const read = new WeakMap<Blob, Promise<ImageBitmap>>();

async function readPicture(file: Blob): Promise<ImageBitmap> {
  const whole = await createImageBitmap(file);
  const share = mostPixels / Math.max(whole.width, whole.height);
  if (share >= 1) return whole;
  const resizeWidth = Math.round(whole.width * share);
  const resizeHeight = Math.round(whole.height * share);
  const smaller = await createImageBitmap(whole, { resizeWidth, resizeHeight, resizeQuality: "high" });
  whole.close();
  return smaller;
}

/** Each is read once, and kept as long as its file. */
function pictureIn(file: Blob): Promise<ImageBitmap> {
  const picture = read.get(file) ?? readPicture(file);
  read.set(file, picture);
  return picture;
}

/** A picture that is to lie on a canvas, as large as `room` allows. Rejects where the browser can't read it. */
export async function placedPicture(file: Blob, room: Size): Promise<PlacedPicture> {
  return { file, shape: "whole", ...fittedSize(await pictureIn(file), room) };
}

export async function picturePainting({ file, shape, width, height }: PlacedPicture): Promise<Painting> {
  const picture = await pictureIn(file);
  return {
    width,
    height,
    paint(context) {
      context.save();
      context.clip(shapePath(shape, { width, height }));
      context.imageSmoothingQuality = "high";
      context.drawImage(picture, 0, 0, width, height);
      context.restore();
    },
  };
}
