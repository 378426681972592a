/** Pixels: wide enough, since nothing in it is sharp. */
const width = 208;
const smallest = 13;

/**
 * A blurred copy of a picture that covers a frame of this shape. It is made very small and then larger again, step by
 * step: canvases of older Safaris have no filter that blurs.
 */
export async function backdropOf(picture: Blob, shape: { width: number; height: number }): Promise<Blob> {
  const image = await createImageBitmap(picture);
  const canvas = (width: number) => {
    const canvas = document.createElement("canvas");
    canvas.width = width;
    canvas.height = Math.round((width * shape.height) / shape.width);
    return canvas;
  };
  let last = canvas(width);
  const scale = Math.max(last.width / image.width, last.height / image.height);
  const [across, down] = [image.width * scale, image.height * scale];
  last.getContext("2d")!.drawImage(image, (last.width - across) / 2, (last.height - down) / 2, across, down);
  image.close();
  const resize = (width: number) => {
    const next = canvas(width);
    next.getContext("2d")!.drawImage(last, 0, 0, next.width, next.height);
    last = next;
  };
  for (let side = width / 2; side >= smallest; side /= 2) resize(side);
  for (let side = smallest * 2; side <= width; side *= 2) resize(side);
  const file = await new Promise<Blob | null>((resolve) => last.toBlob(resolve, "image/jpeg", 0.85));
  if (!file) throw new Error("The picture couldn't be written");
  return file;
}
