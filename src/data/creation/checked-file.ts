import SparkMD5 from "spark-md5";
import { download } from "~/platform/download";
import type { KeptFiles } from "~/platform/kept-files";

interface CheckedFile {
  readonly name: string;
  readonly url: string | null | undefined;
  /** The digest of its bytes, as the server tells it. */
  readonly md5: string | null;
}

/** The digest of a file or text. */
export const md5Of = async (file: Blob): Promise<string> =>
  SparkMD5.ArrayBuffer.hash(await file.arrayBuffer());

/** A file as the server means it, from this device where it has been here before. Null where it can't be had whole. */
export async function checkedFile(kept: KeptFiles, { name, url, md5 }: CheckedFile): Promise<Blob | null> {
  const copy = await kept.get(name);
  if (copy && (await md5Of(copy)) === md5) return copy;
  // One that comes damaged gets a second chance, and not from the browser's memory.
  for (const cache of ["default", "reload"] as const) {
    const file = url && (await download(url, { cache }));
    if (!file) return null;
    if ((await md5Of(file)) !== md5) continue;
    await kept.put(name, file);
    return file;
  }
  return null;
}
