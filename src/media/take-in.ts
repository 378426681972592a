import { readSignature } from "./file-signature";
import { mediaJob } from "./media-job";
import { Player } from "./player";
import type { JobOptions } from "./run-in-worker";
import { largestVideo } from "./sizes";
import type { SourceMedia } from "./source-media";

export type Refusal = "unsupported" | "damaged" | "tooLarge" | "cancelled";
export type TakenIn = { ok: true; media: SourceMedia } | { ok: false; reason: Refusal };

async function takePicture(file: File): Promise<SourceMedia> {
  const picture = await createImageBitmap(file);
  const { width, height } = picture;
  picture.close();
  return { kind: "picture", file, width, height, seconds: null, hasSound: false };
}

/** How the browser shows a video; null where it can't. */
async function shownSize(file: File): Promise<{ width: number; height: number } | null> {
  const player = new Player(file);
  try {
    await player.reach("loadedmetadata");
    const { videoWidth: width, videoHeight: height } = player.element;
    return width > 0 ? { width, height } : null;
  } catch {
    return null;
  } finally {
    player.dispose();
  }
}

async function takeVideo(file: File, options: JobOptions): Promise<SourceMedia> {
  const [size, found] = await Promise.all([shownSize(file), mediaJob("look", file, options)]);
  if (!size) throw new Error("The browser can't play this.");
  const { seconds, statedSeconds, hasSound } = found;
  const tellsItsLength = statedSeconds !== null && Math.abs(statedSeconds - seconds) < 0.5;
  const media = { kind: "video" as const, ...size, seconds, hasSound };
  if (tellsItsLength) return { ...media, file };
  const rewrapped = await mediaJob("rewrap", file, options);
  return { ...media, file: new File([rewrapped], file.name, { type: rewrapped.type }) };
}

/**
 * Takes in a picture or video of the phone, whatever its name. The browser shows what comes out upright; a file that it
 * shows so already is taken as it is.
 */
export async function takeIn(file: File, options: JobOptions = {}): Promise<TakenIn> {
  try {
    const signature = await readSignature(file);
    if (!signature) return { ok: false, reason: "unsupported" };
    const media = await (signature === "video" ? takeVideo(file, options) : takePicture(file));
    if (options.signal?.aborted) return { ok: false, reason: "cancelled" };
    const isTooLarge = media.kind === "video" && Math.max(media.width, media.height) > largestVideo;
    return isTooLarge ? { ok: false, reason: "tooLarge" } : { ok: true, media };
  } catch {
    return { ok: false, reason: options.signal?.aborted ? "cancelled" : "damaged" };
  }
}
