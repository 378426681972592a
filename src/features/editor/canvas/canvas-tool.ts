import { CanvasItems, type Placed } from "~/features/editor/canvas/canvas-items";
import { type Painting, paintAt } from "~/features/editor/canvas/painting";
import type { DraftItem, Overlay } from "~/media/draft-item";
import { canvasOf, type ItemCanvas, movedOver, overlayOf, withDrawn, withoutOverlay } from "./item-canvas";

interface Kept<Content> {
  canvas: ItemCanvas;
  placed: readonly Placed<Content>[];
}

/** What a tool puts on an item; it goes on where it was left. */
export class CanvasTool<Content> {
  readonly canvas: ItemCanvas;
  readonly items: CanvasItems<Content>;
  /** Without what lies on the canvas. */
  readonly background: DraftItem;
  readonly #kept: readonly Placed<Content>[];

  constructor(
    private readonly item: DraftItem,
    private readonly overlay: Pick<Overlay, "tool" | "isOnCover">,
    /** How a thing is drawn, once all that it needs is there. */
    private readonly paintingOf: (content: Content) => Promise<Painting>,
  ) {
    this.canvas = canvasOf(item);
    const kept = overlayOf(item, overlay.tool)?.state as Kept<Content> | undefined;
    this.#kept = kept ? movedOver(kept.placed, kept.canvas, this.canvas) : [];
    this.items = new CanvasItems(this.#kept);
    this.background = withoutOverlay(item, overlay.tool);
  }

  get isOnCover(): boolean {
    return this.overlay.isOnCover ?? false;
  }

  get isChanged(): boolean {
    const placed = this.items.placed();
    return (
      placed.length !== this.#kept.length ||
      placed.some(
        ({ content, transform }, index) =>
          content !== this.#kept[index]!.content || transform !== this.#kept[index]!.transform,
      )
    );
  }

  /** The item with what lies on it now; nothing where it hasn't changed. */
  async finish(): Promise<DraftItem | undefined> {
    if (!this.isChanged) return;
    const placed = this.items.placed();
    if (placed.length === 0) return this.background;
    const paintings = await Promise.all(placed.map(({ content }) => this.paintingOf(content)));
    const kept: Kept<Content> = { canvas: this.canvas, placed };
    return withDrawn(this.item, { ...this.overlay, state: kept }, (context) => {
      for (const [index, { transform }] of placed.entries())
        paintAt(context, this.canvas, transform, paintings[index]!);
    });
  }
}
