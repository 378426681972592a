import type { Composition } from "./composition";
import type { DraftItem } from "./draft-item";
import { layersOf } from "./item-layers";
import { keptSpan } from "./kept-seconds";
import { type FileLimits, ownSize, postLimits, type Size, sentSize } from "./sizes";
import { probeSound } from "./sounds";

/** A picture under an animated filter becomes a video, at least this long. */
const shortestClip = 1.25;

/** What the user has made of an item: as large as it is sent within some limits, or as it is itself. */
export async function toComposition(
  item: DraftItem,
  size: FileLimits | "own" = postLimits,
): Promise<Composition> {
  const { source, edits } = item;
  const layers = layersOf(item);
  const isVideo = layers.some(({ kind }) => kind !== "picture");
  const [first, last] = keptSpan(item);
  let seconds = last - first;
  if (source.kind === "picture") {
    seconds = Math.max(shortestClip, ...edits.filters.map(({ seconds }) => seconds));
  }

  const sounds = [];
  if (edits.sound) {
    const { file, part } = edits.sound;
    const [from, to] = part ?? [0, (await probeSound(file)).seconds];
    seconds = Math.min(seconds, to - from);
    sounds.push({ file, from });
  } else if (source.hasSound) sounds.push({ file: source.file, from: first });

  const own: Size = ownSize(item);
  return {
    ...(size === "own" ? own : sentSize(own, isVideo ? "video" : "picture", size)),
    seconds: isVideo ? seconds : null,
    layers,
    sounds: isVideo ? sounds : [],
  };
}
