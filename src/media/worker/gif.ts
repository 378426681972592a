import { decompressFrames, type ParsedFrame, parseGIF } from "gifuct-js";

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
 * The pictures of a GIF, each behind what tells how it shows, such as which colour is clear. The parser loses that where
 * another block stands between them, and fails at some of these blocks.
 */
function withoutOtherBlocks(gif: Uint8Array): Blob {
  const colorsAfter = (flags: number) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);
  let end = 13 + colorsAfter(gif[10]!);
  const kept = [gif.slice(0, end)];
  while (gif[end] === 0x21 || gif[end] === 0x2c) {
    const begin = end;
    const isPicture = gif[begin] === 0x2c;
    end += isPicture ? 11 + colorsAfter(gif[begin + 9]!) : 2;
    while (gif[end]) end += gif[end]! + 1;
    end++;
    if (isPicture || gif[begin + 1] === 0xf9) kept.push(gif.slice(begin, end));
  }
  return new Blob(kept);
}

export async function readGif(file: Blob): Promise<Gif> {
  const blocks = withoutOtherBlocks(new Uint8Array(await file.arrayBuffer()));
  const gif = parseGIF(await blocks.arrayBuffer());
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
