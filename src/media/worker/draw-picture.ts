import type { Composition } from "../composition";
import { picturesOf } from "./pictures";
import { place } from "./place";

/** The composition as a JPEG. */
export async function drawPicture({ width, height, layers, isFull }: Composition): Promise<Blob> {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d", { alpha: false })!;
  context.imageSmoothingQuality = "high";
  for (const layer of layers) {
    for await (const picture of picturesOf(layer, [layer.from ?? 0])) {
      if (picture) place(context, layer, picture);
      picture?.close();
    }
  }
  return canvas.convertToBlob({ type: "image/jpeg", quality: isFull ? 0.97 : 0.92 });
}
