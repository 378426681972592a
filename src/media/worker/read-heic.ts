/*
 * Decodes a HEIC file with libheif in WebAssembly, paints the pixels on a canvas and has the
 * browser encode that as a JPEG.
 */
import createLibheif from "libheif-js/libheif-wasm/libheif-bundle.mjs";

/** A HEIC picture as a JPEG, upright. Only some browsers show the first. */
export async function readHeic(file: Blob): Promise<Blob> {
  const { HeifDecoder } = createLibheif();
  // Only the first picture is kept.
  const [image] = new HeifDecoder().decode(await file.arrayBuffer());
  if (!image) throw new Error("This HEIC file holds no picture.");
  const canvas = new OffscreenCanvas(image.get_width(), image.get_height());
  const context = canvas.getContext("2d", { alpha: false })!;
  const pixels = context.createImageData(canvas.width, canvas.height);
  await new Promise<void>((done, fail) => {
    // The decoder answers through a callback, with nothing where it failed, so a promise wraps it.
    image.display(pixels, (shown) => (shown ? done() : fail(new Error("This HEIC file can't be decoded."))));
  });
  context.putImageData(pixels, 0, 0);
  return canvas.convertToBlob({ type: "image/jpeg", quality: 0.92 });
}
