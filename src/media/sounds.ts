import type { Span } from "./composition";
import { soundCommand } from "./ffmpeg/arguments";
import { ffmpegInstead } from "./ffmpeg/instead";
import { mediaJob } from "./media-job";
import type { JobOptions } from "./run-in-worker";

/** How long a sound is. Rejects where the file holds none that can be read. */
export async function probeSound(file: Blob): Promise<{ seconds: number }> {
  const found = await mediaJob("look", file);
  if (!found?.hasSound) throw new Error("This file holds no sound.");
  return { seconds: found.seconds };
}

/** A part of a sound, as a file of its own. */
export async function cutSound(file: Blob, part: Span, options: JobOptions = {}): Promise<File> {
  const name = "sound.m4a";
  const cut = await mediaJob("writeSound", { file, part }, options).catch(async (error) => {
    const [made] = await ffmpegInstead(error, soundCommand(file, part, name), options);
    return made!;
  });
  return new File([cut], name, { type: "audio/mp4" });
}
