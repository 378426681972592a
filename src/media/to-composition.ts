import type { Composition, Sound } from "./composition";
import type { DraftItem } from "./draft-item";
import { layersOf } from "./item-layers";
import { heardSpan, seenSpan } from "./kept-seconds";
import { type FileLimits, ownSize, postLimits, sentSize } from "./sizes";

/** A picture under an animated filter becomes a video, which lasts as long as stories show a picture. */
const shortestClip = 5;

/**
 * What the user has made of an item: as large as it is sent within some limits, or as it is itself, or for the screen,
 * which needs fewer pixels of a picture.
 */
export function toComposition(
  draft: DraftItem,
  use: FileLimits | "own" | "screen" = postLimits,
): Composition {
  const { shown } = draft.source;
  const item = use === "screen" ? { ...draft, source: { ...draft.source, file: shown as File } } : draft;
  const { source, edits, stage } = item;
  const layers = layersOf(item);
  const isVideo = layers.some(({ kind }) => kind !== "picture");
  const [first, last] = seenSpan(item);
  let seconds = last - first;
  if (source.kind === "picture") {
    seconds = Math.max(shortestClip, ...edits.filters.map(({ seconds }) => seconds));
  }

  const sounds: Sound[] = [...(stage?.sounds ?? [])];
  const heard = heardSpan(item);
  if (edits.sound) sounds.push({ file: edits.sound.file, from: heard![0] });
  else if (source.hasSound) sounds.push({ file: source.file, from: first, volume: stage?.volume });

  const own = ownSize(item);
  return {
    ...(typeof use === "string" ? own : sentSize(own, isVideo ? "video" : "picture", use)),
    seconds: isVideo ? seconds : null,
    layers,
    sounds: isVideo ? sounds.filter(({ volume }) => volume !== 0) : [],
    isFull: use === "own",
  };
}
