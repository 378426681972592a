import { stillsCommand } from "./ffmpeg/arguments";
import { ffmpegInstead } from "./ffmpeg/instead";
import { mediaJob } from "./media-job";
import type { JobOptions } from "./run-in-worker";

/** What a video shows at some of its seconds, as JPEGs that are at most so wide. */
export const stillsOf = (
  file: Blob,
  seconds: readonly number[],
  width: number,
  options: JobOptions = {},
): Promise<readonly Blob[]> =>
  mediaJob("takeStills", { file, seconds, width }, options).catch((error) =>
    ffmpegInstead(error, stillsCommand(file, seconds, width), options),
  );

/** The same for one second, by default as large as the video. */
export async function stillOf(
  file: Blob,
  second: number,
  width = Number.POSITIVE_INFINITY,
  options?: JobOptions,
): Promise<Blob> {
  const [still] = await stillsOf(file, [second], width, options);
  return still!;
}
