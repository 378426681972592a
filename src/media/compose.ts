import type { Composition } from "./composition";
import { mediaJob } from "./media-job";
import type { JobOptions } from "./run-in-worker";

/**
 * Makes the picture (a JPEG) or video (an MP4 with H.264 and AAC) that the composition describes. It says nothing about
 * where its parts were recorded. Rejects with an `AbortError` as soon as it is cancelled.
 */
export async function compose(composition: Composition, options: JobOptions = {}): Promise<File> {
  if (composition.seconds === null) {
    const picture = await mediaJob("drawPicture", composition, options);
    return new File([picture], "picture.jpg", { type: picture.type });
  }
  const video = await mediaJob("writeVideo", composition, options);
  return new File([video], "video.mp4", { type: video.type });
}
