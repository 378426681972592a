import type { Composition, Layer } from "./composition";
import type { DraftItem } from "./draft-item";
import { readSignature } from "./file-signature";
import { keptSpan, shownInKept } from "./kept-seconds";
import { partWithin, whole } from "./parts";
import { ownSize, type Size, sentSize } from "./sizes";
import { probeSound } from "./sounds";

/** A picture under an animated filter becomes a video, at least this long. */
const shortestClip = 1.25;

async function filterLayers(item: DraftItem): Promise<readonly Layer[]> {
  const { kind } = item.source;
  const layers = item.edits.filters.map(async ({ file, shownIn }): Promise<Layer | null> => {
    const span = kind === "video" ? shownInKept(item, shownIn) : undefined;
    const isAnimated = (await readSignature(file)) === "gif";
    return span === null ? null : { file, kind: isAnimated ? "gif" : "picture", fit: "fill", shownIn: span };
  });
  return (await Promise.all(layers)).filter((layer) => layer !== null);
}

/** What lies on the item itself, or only on the cover of a video. */
export function overlayLayers({ edits }: DraftItem, isOnCover: boolean): readonly Layer[] {
  const overlays = edits.overlays.filter((overlay) => (overlay.isOnCover ?? false) === isOnCover);
  return overlays.map(({ picture, crop }) => {
    const box = crop === undefined ? whole : partWithin(crop ?? whole, edits.crop ?? whole);
    return { file: picture, kind: "picture", fit: "fill", box };
  });
}

/** What the user has made of an item: as large as posts are sent, or as large as it is itself. */
export async function toComposition(item: DraftItem, size: "sent" | "own" = "sent"): Promise<Composition> {
  const { source, edits } = item;
  const frame = edits.crop ?? whole;
  const filters = await filterLayers(item);
  const isVideo = source.kind === "video" || filters.some(({ kind }) => kind === "gif");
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
    ...(size === "own" ? own : sentSize(own, isVideo ? "video" : "picture")),
    seconds: isVideo ? seconds : null,
    layers: [
      { file: source.file, kind: source.kind, crop: frame, fit: "fill", from: first },
      ...filters,
      ...overlayLayers(item, false),
    ],
    sounds: isVideo ? sounds : [],
  };
}
