import { decompressFrames, type ParsedFrame, type ParsedGif, parseGIF } from "gifuct-js";

export interface Gif {
  readonly seconds: number;
  readonly canvas: OffscreenCanvas;
  /**
   * Draws what it shows then on its canvas; it begins anew after its last picture. False where that stands there
   * already.
   */
  draw(second: number): boolean;
}

/** How long browsers show a picture that doesn't say so. */
const usualDelay = 100;

function picture({ patch, dims }: ParsedFrame): OffscreenCanvas {
  const canvas = new OffscreenCanvas(dims.width, dims.height);
  const pixels = new Uint8ClampedArray(patch);
  canvas.getContext("2d")!.putImageData(new ImageData(pixels, dims.width, dims.height), 0, 0);
  return canvas;
}

/**
 * What tells how a picture shows, such as which colour is clear, may stand before other blocks, such as the one that lets
 * the GIF run again and again. The parser loses it there.
 */
function giveBack(frames: ParsedGif["frames"]): void {
  let waiting: object | undefined;
  for (const frame of frames as { gce?: object; image?: object }[]) {
    waiting = frame.gce ?? waiting;
    if (!frame.image) continue;
    frame.gce = waiting;
    waiting = undefined;
  }
}

export async function readGif(file: Blob): Promise<Gif> {
  const gif = parseGIF(await file.arrayBuffer());
  giveBack(gif.frames);
  const { width, height } = gif.lsd;
  const frames = decompressFrames(gif, true);
  if (frames.length === 0) throw new Error("This GIF holds no picture.");
  let seconds = 0;
  const ends = frames.map(({ delay }) => {
    seconds += (delay > 10 ? delay : usualDelay) / 1000;
    return seconds;
  });

  // Each picture changes a part of the one before: phones have no room for all of them in full.
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d", { willReadFrequently: true })!;
  let shown = -1;
  let takeBack = () => {};
  const add = (frame: ParsedFrame) => {
    takeBack();
    const { left, top, width: patchWidth, height: patchHeight } = frame.dims;
    const before = frame.disposalType === 3 ? context.getImageData(0, 0, width, height) : null;
    context.drawImage(picture(frame), left, top);
    takeBack = () => {
      if (frame.disposalType === 2) context.clearRect(left, top, patchWidth, patchHeight);
      if (before) context.putImageData(before, 0, 0);
    };
  };
  return {
    seconds,
    canvas,
    draw(second) {
      const wanted = Math.max(
        0,
        ends.findIndex((end) => end > second % seconds),
      );
      if (wanted === shown) return false;
      if (wanted < shown) {
        context.clearRect(0, 0, width, height);
        takeBack = () => {};
        shown = -1;
      }
      while (shown < wanted) add(frames[++shown]!);
      return true;
    },
  };
}
