import { picturesOf } from "./pictures";

interface Wanted {
  file: Blob;
  seconds: readonly number[];
  width: number;
}

export async function takeStills({ file, seconds, width }: Wanted): Promise<readonly Blob[]> {
  const stills: Blob[] = [];
  for await (const picture of picturesOf({ file, kind: "video" }, seconds)) {
    if (!picture) throw new Error("This video shows nothing.");
    const scale = Math.min(1, width / picture.width);
    const canvas = new OffscreenCanvas(Math.round(picture.width * scale), Math.round(picture.height * scale));
    const context = canvas.getContext("2d", { alpha: false })!;
    context.imageSmoothingQuality = "high";
    picture.draw(context, 0, 0, canvas.width, canvas.height);
    picture.close();
    stills.push(await canvas.convertToBlob({ type: "image/jpeg", quality: 0.9 }));
  }
  return stills;
}
