import { still } from "./pictures";
import { shrunk } from "./shrunk";

export interface ReadPicture {
  readonly width: number;
  readonly height: number;
  /** As the screen shows it: ten photos as the phone took them would fill its memory. */
  readonly shown: Blob;
}

/** Pixels along either side that a phone's screen shows. */
const screenSide = 1600;

/** Null where the browser can't read it. */
export async function readPicture(file: Blob): Promise<ReadPicture | null> {
  const image = await createImageBitmap(file).catch(() => null);
  if (!image) return null;
  const { width, height } = image;
  const shown = Math.max(width, height) > screenSide ? await shrunk(still(image), screenSide) : file;
  return { width, height, shown };
}
