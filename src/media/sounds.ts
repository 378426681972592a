import { mediaJob } from "./media-job";

/** How long a sound is. Rejects where the file holds none that can be read. */
export async function probeSound(file: Blob): Promise<{ seconds: number }> {
  const found = await mediaJob("look", file);
  if (!found?.hasSound) throw new Error("This file holds no sound.");
  return { seconds: found.seconds };
}
