import { still } from "./pictures";
import { shrunk } from "./shrunk";

export interface ReadPicture {
  readonly width: number;
  readonly height: number;
  /** The whole on a white ground, where something would shine through it. */
  readonly opaque: Blob | null;
  /** As the screen shows it: ten photos as the phone took them would fill its memory. */
  readonly shown: Blob;
}

/** Pixels along either side that a phone's screen shows. */
const screenSide = 1600;

/** Whether something would shine through a picture: a small copy tells. */
function hasHoles(image: ImageBitmap): boolean {
  const side = 64;
  const context = new OffscreenCanvas(side, side).getContext("2d", { willReadFrequently: true })!;
  context.drawImage(image, 0, 0, side, side);
  return context.getImageData(0, 0, side, side).data.some((part, index) => index % 4 === 3 && part < 250);
}

/** Null where the browser can't read it. */
export async function readPicture(file: Blob): Promise<ReadPicture | null> {
  const image = await createImageBitmap(file).catch(() => null);
  if (!image) return null;
  const { width, height } = image;
  const opaque = hasHoles(image) ? await shrunk(still(image), Number.POSITIVE_INFINITY) : null;
  const isLarge = Math.max(width, height) > screenSide;
  const shown = isLarge ? await shrunk(still(image), screenSide) : (opaque ?? file);
  return { width, height, opaque, shown };
}
