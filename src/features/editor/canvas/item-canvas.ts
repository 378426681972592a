import type { Placed } from "~/features/editor/canvas/canvas-items";
import { type Matrix, multiplied, translation } from "~/features/editor/canvas/matrix";
import { pictureOf } from "~/features/editor/canvas/painting";
import type { Part } from "~/media/composition";
import { type DraftItem, type Overlay, withEdits } from "~/media/draft-item";
import { partWithin, whole } from "~/media/parts";
import type { Size } from "~/media/sizes";
import { ownSize } from "~/media/sizes";
import { fittedSize } from "~/ui/image/zoom-geometry";

/** What a canvas over an item is as large as, at most. Its units are about the pixels of a phone's screen. */
const phone: Size = { width: 390, height: 700 };

/** Pixels for each unit of the canvas, at least. */
const sharpness = 2;

/** The part of an item that shows, as a canvas. What lies on it is kept with it. */
export interface ItemCanvas extends Size {
  readonly crop: Part | null;
}

export function canvasOf(item: DraftItem): ItemCanvas {
  const { width, height } = fittedSize(ownSize(item), phone);
  // On a stage things lie in its frame, whatever is cropped in it.
  return { width, height, crop: item.stage ? null : item.edits.crop };
}

/** Leads from one canvas over an item to another, made after the item was cropped anew. */
export function between(from: ItemCanvas, to: ItemCanvas): Matrix {
  const before = partWithin(from.crop ?? whole, to.crop ?? whole);
  const scale = (before.width * to.width) / from.width;
  return [scale, 0, 0, scale, before.x * to.width, before.y * to.height];
}

/** Keeps what lies on a canvas where it is in the picture. */
export function movedOver<Content>(
  placed: readonly Placed<Content>[],
  from: ItemCanvas,
  to: ItemCanvas,
): Placed<Content>[] {
  // Things are placed from the middle of their canvas.
  const middles = translation({ x: (from.width - to.width) / 2, y: (from.height - to.height) / 2 });
  return placed.map(({ content, transform }) => ({
    content,
    transform: multiplied(between(from, to), multiplied(transform, middles)),
  }));
}

export const overlayOf = (item: DraftItem, tool: string): Overlay | undefined =>
  item.edits.overlays.find((overlay) => overlay.tool === tool);

/** The item as it shows while the tool itself shows what it has made. */
export const withoutOverlay = (item: DraftItem, tool: string): DraftItem =>
  withEdits(item, { overlays: item.edits.overlays.filter((overlay) => overlay.tool !== tool) });

/** The item with what a tool draws on its canvas above all else, and without what the tool had drawn before. */
export async function withDrawn(
  item: DraftItem,
  drawn: Omit<Overlay, "picture">,
  paint: (context: CanvasRenderingContext2D) => void,
): Promise<DraftItem> {
  const canvas = canvasOf(item);
  // Letters stay sharp on a small picture, too.
  const scale = Math.max(1, (sharpness * canvas.width) / ownSize(item).width);
  // What a crop cuts off is there when that is widened.
  const uncropped = withEdits(item, { crop: null });
  const own = ownSize(uncropped);
  const size = { width: own.width * scale, height: own.height * scale };
  const under = canvasOf(uncropped);
  const picture = await pictureOf(under, size, (context) => {
    context.transform(...between(canvas, under));
    paint(context);
  });
  const { overlays } = withoutOverlay(item, drawn.tool).edits;
  return withEdits(item, { overlays: [...overlays, { ...drawn, picture }] });
}
