import type { Layer } from "./composition";
import type { DraftItem } from "./draft-item";
import { keptSpan, shownInKept } from "./kept-seconds";
import { partWithin, whole } from "./parts";

/** A colour filter covers all of what it colours, whatever shape that has. */
export const filterLayer = (file: Blob): Layer => ({
  file,
  kind: file.type === "image/gif" ? "gif" : "picture",
  fit: "fill",
});

/** The colour filters of an item. A moving one runs with the seconds of the file, so that a trim doesn't shift it. */
export function filterLayers(item: DraftItem): readonly Layer[] {
  const [first] = keptSpan(item);
  return item.edits.filters.flatMap(({ file, shownIn }): Layer[] => {
    if (!shownIn) return [{ ...filterLayer(file), from: first }];
    const shown = shownInKept(item, shownIn);
    return shown ? [{ ...filterLayer(file), from: first + shown[0], shownIn: shown }] : [];
  });
}

/** What lies on the item itself, or only on the cover of a video. */
export const overlayLayers = ({ edits }: DraftItem, isOnCover: boolean): readonly Layer[] =>
  edits.overlays
    .filter((overlay) => (overlay.isOnCover ?? false) === isOnCover)
    .map(({ picture, crop = edits.crop }) => {
      const box = partWithin(crop ?? whole, edits.crop ?? whole);
      return { file: picture, kind: "picture", fit: "fill", box };
    });

/** An item as it comes out, from back to front, in a frame with the shape of its crop. */
export function layersOf(item: DraftItem): readonly Layer[] {
  const { source, edits } = item;
  const { file, kind } = source;
  const own: Layer = { file, kind, crop: edits.crop ?? undefined, fit: "fill", from: keptSpan(item)[0] };
  return [own, ...filterLayers(item), ...overlayLayers(item, false)];
}
