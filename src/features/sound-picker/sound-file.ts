import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

const kept = new KeptFiles("sounds");

/** The file of a sound, from this device where it has been here before. Null where it can't be had. */
export async function soundFile(
  /** No other sound has it. */
  key: string,
  url: string | null,
  options: Parameters<typeof download>[1],
): Promise<Blob | null> {
  const copy = await kept.get(key);
  if (copy || !url) return copy;
  const file = await download(url, options);
  if (file) await kept.put(key, file);
  return file;
}
