import type { UploadFile } from "~/data/uploads/uploads";
import { compose } from "./compose";
import { type DraftItem, isAsTaken } from "./draft-item";
import { overlayLayers } from "./item-layers";
import { coverSecond, keptSpan } from "./kept-seconds";
import { mediaJob } from "./media-job";
import type { JobOptions } from "./run-in-worker";
import { type FileLimits, postLimits, type Size } from "./sizes";
import { stillOf } from "./stills";
import { toComposition } from "./to-composition";

/** Whether a video can be sent without coding it anew: it is small enough, and nothing was done to its pictures. */
async function isFineAsItIs(item: DraftItem, limits: FileLimits): Promise<boolean> {
  const { file, width, seconds } = item.source;
  if (!seconds || !isAsTaken(item)) return false;
  const isSmall = file.size <= limits.bytes && (file.size * 8) / seconds <= limits.bitRate;
  if (!isSmall || width <= limits.narrowest) return false;
  const found = await mediaJob("look", file);
  return found?.isSendable === true && (limits.mayBeTurned || !found.isTurned);
}

/**
 * The still of the video that an item has become: what it shows at the chosen second, or the user's own picture, with
 * what was put on it.
 */
async function makeCover(item: DraftItem, video: File, size: Size, signal?: AbortSignal): Promise<File> {
  const { cover } = item.edits;
  const second = coverSecond(item);
  const own = second === null ? (cover as Blob) : null;
  const file = own ?? (await stillOf(video, second! - keptSpan(item)[0], size.width, { signal }));
  const onIt = overlayLayers(item, true);
  if (!own && onIt.length === 0) return new File([file], "cover.jpg", { type: file.type });
  const layers = [{ file, kind: "picture" as const }, ...onIt];
  return compose({ ...size, seconds: null, layers, sounds: [] }, { signal });
}

/** What is sent of an item: a picture, or a video after its cover. Nothing tells where it was taken. */
export async function makeFiles(
  item: DraftItem,
  options: JobOptions,
  limits = postLimits,
): Promise<readonly UploadFile[]> {
  const { signal } = options;
  if (await isFineAsItIs(item, limits)) {
    const { file, width, height } = item.source;
    const copy = await mediaJob("rewrap", file, options);
    const video = new File([copy], "video.mp4", { type: copy.type });
    const cover = limits.hasCover ? [await makeCover(item, video, { width, height }, signal)] : [];
    return [...cover, video].map((file) => ({ file, width, height }));
  }
  const composition = toComposition(item, limits);
  const { width, height, seconds } = composition;
  const made = await compose(composition, options);
  const hasCover = seconds !== null && limits.hasCover;
  const cover = hasCover ? [await makeCover(item, made, { width, height }, signal)] : [];
  return [...cover, made].map((file) => ({ file, width, height }));
}
