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

/**
 * What lies over an item, from back to front: its colour filters, then its texts, stickers and drawings. A moving filter
 * runs with the seconds of the file, so that a trim doesn't change what stays.
 */
export function layersOver(item: DraftItem): readonly Layer[] {
  const { crop, filters, overlays } = item.edits;
  const [first] = keptSpan(item);
  const colours = filters.flatMap(({ file, shownIn }): Layer[] => {
    if (!shownIn) return [{ ...filterLayer(file), from: first }];
    const shown = shownInKept(item, shownIn);
    return shown ? [{ ...filterLayer(file), from: first + shown[0], shownIn: shown }] : [];
  });
  const others = overlays.map(({ picture, crop: own = crop }): Layer => {
    return { file: picture, kind: "picture", fit: "fill", box: partWithin(own ?? whole, crop ?? whole) };
  });
  return [...colours, ...others];
}

/** An item as it comes out, from back to front, in a frame with the shape of its crop. */
export const layersOf = (item: DraftItem): readonly Layer[] => {
  const { source, edits } = item;
  const { file, kind } = source;
  const own: Layer = { file, kind, crop: edits.crop ?? undefined, fit: "fill", from: keptSpan(item)[0] };
  return [own, ...layersOver(item)];
};
