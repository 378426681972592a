import type { Span } from "./composition";
import { mediaJob } from "./media-job";
import type { JobOptions } from "./run-in-worker";

/** How long a sound is. Rejects where the file holds none that can be read. */
export async function probeSound(file: Blob): Promise<{ seconds: number }> {
  const { seconds, hasSound } = await mediaJob("look", file);
  if (!hasSound) throw new Error("This file holds no sound.");
  return { seconds };
}

/** A part of a sound, as a file of its own. */
export async function cutSound(file: Blob, part: Span, options: JobOptions = {}): Promise<File> {
  const cut = await mediaJob("writeSound", { file, part }, options);
  return new File([cut], "sound.m4a", { type: cut.type });
}
