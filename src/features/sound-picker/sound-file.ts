import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

const kept = new KeptFiles("sounds");

/** The file of the sound at an address, from this device where it has been here before. Null where it can't be had. */
export async function soundFile(
  url: string | null,
  options: Parameters<typeof download>[1],
): Promise<Blob | null> {
  if (!url) return null;
  const copy = await kept.get(url);
  if (copy) return copy;
  const file = await download(url, options);
  if (file) await kept.put(url, file);
  return file;
}
