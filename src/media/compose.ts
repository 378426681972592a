import type { Composition } from "./composition";
import { videoCommand } from "./ffmpeg/arguments";
import { ffmpegInstead } from "./ffmpeg/instead";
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
  const name = "video.mp4";
  const video = await mediaJob("writeVideo", composition, options).catch(async (error) => {
    const [made] = await ffmpegInstead(error, videoCommand(composition, name), options);
    return made!;
  });
  return new File([video], name, { type: "video/mp4" });
}
