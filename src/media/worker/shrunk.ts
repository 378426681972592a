import type { Picture } from "./place";

/** A picture as a JPEG with sides of at most so many pixels. What was clear is white, as on paper. */
export async function shrunk(picture: Picture, mostWidth: number, mostHeight = mostWidth): Promise<Blob> {
  const scale = Math.min(1, mostWidth / picture.width, mostHeight / picture.height);
  const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale));
  const context = canvas.getContext("2d", { alpha: false })!;
  context.imageSmoothingQuality = "high";
  context.fillStyle = "#fff";
  context.fillRect(0, 0, canvas.width, canvas.height);
  picture.draw(context, 0, 0, canvas.width, canvas.height);
  return canvas.convertToBlob({ type: "image/jpeg", quality: 0.9 });
}
