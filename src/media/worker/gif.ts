import { decompressFrames, type ParsedFrame, parseGIF } from "gifuct-js";

export interface Gif {
  readonly seconds: number;
  /** It begins anew after its last picture. */
  at(second: number): ImageBitmap;
}

/** How long browsers show a picture that doesn't say so. */
const usualDelay = 100;

function picture({ patch, dims }: ParsedFrame): OffscreenCanvas {
  const canvas = new OffscreenCanvas(dims.width, dims.height);
  const pixels = new Uint8ClampedArray(patch);
  canvas.getContext("2d")!.putImageData(new ImageData(pixels, dims.width, dims.height), 0, 0);
  return canvas;
}

export async function readGif(file: Blob): Promise<Gif> {
  const gif = parseGIF(await file.arrayBuffer());
  const { width, height } = gif.lsd;
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d", { willReadFrequently: true })!;
  const pictures: { image: ImageBitmap; until: number }[] = [];
  let seconds = 0;
  for (const frame of decompressFrames(gif, true)) {
    const { left, top, width: patchWidth, height: patchHeight } = frame.dims;
    const before = frame.disposalType === 3 ? context.getImageData(0, 0, width, height) : null;
    context.drawImage(picture(frame), left, top);
    seconds += (frame.delay > 10 ? frame.delay : usualDelay) / 1000;
    pictures.push({ image: await createImageBitmap(canvas), until: seconds });
    if (frame.disposalType === 2) context.clearRect(left, top, patchWidth, patchHeight);
    if (before) context.putImageData(before, 0, 0);
  }
  if (pictures.length === 0) throw new Error("This GIF holds no picture.");
  return {
    seconds,
    at: (second) => (pictures.find(({ until }) => until > second % seconds) ?? pictures[0]!).image,
  };
}
