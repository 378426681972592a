import type { Layer } from "./composition";
import type { DraftItem } from "./draft-item";
import { keptSpan, shownInKept } from "./kept-seconds";
import { partWithin, whole } from "./parts";

/** A colour filter covers all of what it colours, whatever shape that has. What moves in one keeps its own. */
export const filterLayer = (file: Blob): Layer =>
  file.type === "image/gif" ? { file, kind: "gif", fit: "cover" } : { file, kind: "picture", fit: "fill" };

/** The colour filters of an item. A moving one runs with the seconds of the file, so that a trim doesn't shift it. */
function filterLayers(item: DraftItem): readonly Layer[] {
  const [first] = keptSpan(item);
  return item.edits.filters.flatMap(({ file, shownIn }): Layer[] => {
    if (!shownIn) return [{ ...filterLayer(file), from: first }];
    const shown = shownInKept(item, shownIn);
    return shown ? [{ ...filterLayer(file), from: first + shown[0], shownIn: shown }] : [];
  });
}

/** What lies on the item itself, or only on the cover of a video. On a stage it lies in all of its frame. */
export const overlayLayers = ({ edits, stage }: DraftItem, isOnCover: boolean): readonly Layer[] =>
  edits.overlays
    .filter((overlay) => (overlay.isOnCover ?? false) === isOnCover)
    .map(({ picture }) => ({
      file: picture,
      kind: "picture",
      fit: "fill",
      box: stage ? whole : partWithin(whole, edits.crop ?? whole),
    }));

/** What lies over an item: its filters, and what was put on it. */
export const layersOver = (item: DraftItem): readonly Layer[] => [
  ...filterLayers(item),
  ...overlayLayers(item, false),
];

/** An item as it comes out, from back to front, in the frame of its stage or with the shape of its crop. */
export function layersOf(item: DraftItem): readonly Layer[] {
  const { source, edits, stage } = item;
  const { file, kind } = source;
  const own: Layer = { file, kind, crop: edits.crop ?? undefined, fit: "fill", from: keptSpan(item)[0] };
  if (!stage) return [own, ...layersOver(item)];
  const { box, angle } = stage;
  const colored = [own, ...filterLayers(item)].map((layer) => ({ ...layer, box, angle }));
  return [...stage.under, ...colored, ...overlayLayers(item, false)];
}
