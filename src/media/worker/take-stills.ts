/*
 * Takes a JPEG of a video at each given second, in that order, limited in width but not in height.
 */
import { picturesOf } from "./pictures";
import { shrunk } from "./shrunk";

interface Wanted {
  file: Blob;
  seconds: readonly number[];
  width: number;
}

export async function takeStills({ file, seconds, width }: Wanted): Promise<readonly Blob[]> {
  const stills: Blob[] = [];
  for await (const picture of picturesOf({ file, kind: "video" }, seconds)) {
    if (!picture) throw new Error("This video shows nothing.");
    stills.push(await shrunk(picture, width, Number.POSITIVE_INFINITY));
    // Closed only once the JPEG is made.
    picture.close();
  }
  return stills;
}
