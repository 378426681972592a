import type { Soundtrack } from "~/data/creation/soundtracks";
import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

const kept = new KeptFiles("sounds");

/** The sound's file, from this device where it has been here before. Null where it can't be had. */
export async function soundFile(
  { name, artist, soundUrl }: Soundtrack,
  options: Parameters<typeof download>[1],
): Promise<Blob | null> {
  const key = `${name}\n${artist}`;
  const copy = await kept.get(key);
  if (copy || !soundUrl) return copy;
  const file = await download(soundUrl, options);
  if (file) await kept.put(key, file);
  return file;
}
