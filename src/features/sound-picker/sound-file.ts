import { Player } from "~/media/player";
import { download } from "~/platform/download";
import { KeptFiles } from "~/platform/kept-files";

const kept = new KeptFiles("sounds");

/** Networks that ask for a sign-in answer everything with a page of their own. */
async function isSound(file: Blob): Promise<boolean> {
  const player = new Player(file);
  try {
    await player.reach("loadedmetadata");
    return true;
  } catch {
    return false;
  } finally {
    player.dispose();
  }
}

/** The file of the sound at an address, from this device where it has been here before. Null where it can't be had. */
export async function soundFile(
  url: string | null,
  options: Parameters<typeof download>[1],
): Promise<Blob | null> {
  if (!url) return null;
  const copy = await kept.get(url);
  if (copy && (await isSound(copy))) return copy;
  const file = await download(url, options);
  if (!file || !(await isSound(file))) return null;
  await kept.put(url, file);
  return file;
}
