import { Notifier } from "~/core/notifier";
import type { DraftItem, Overlay } from "~/media/draft-item";
import { type CanvasItem, CanvasItems, type Placed } from "../canvas/canvas-items";
import {
  canvasOf,
  type ItemCanvas,
  movedOver,
  overlayOf,
  withDrawn,
  withoutOverlay,
} from "../canvas/item-canvas";
import type { Matrix } from "../canvas/matrix";
import { paintAt } from "../canvas/painting";
import { type KindName, kindOf, paintingOf, type Thing } from "./things";

interface Kept {
  canvas: ItemCanvas;
  placed: readonly Placed<Thing>[];
}

/** What is being edited: one of the things on the canvas, or a new one. */
export interface Edited {
  readonly kind: KindName;
  readonly item: CanvasItem<Thing> | null;
}

/** The things that a tool puts on an item; it goes on where it was left. */
export class ThingsOnItem {
  readonly canvas: ItemCanvas;
  readonly items: CanvasItems<Thing>;
  readonly edited = new Notifier<Edited | null>(null);
  /** Without what lies on the canvas. */
  readonly background: DraftItem;
  readonly #kept: readonly Placed<Thing>[];

  constructor(
    private readonly item: DraftItem,
    private readonly overlay: Pick<Overlay, "tool" | "isOnCover">,
    placed?: readonly Placed<Thing>[],
  ) {
    this.canvas = canvasOf(item);
    const kept = overlayOf(item, overlay.tool)?.state as Kept | undefined;
    this.#kept = placed ?? (kept ? movedOver(kept.placed, kept.canvas, this.canvas) : []);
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

  /** Puts a thing above all others of its layer, in the middle of the canvas where nothing else is asked. */
  add(thing: Thing, transform?: Matrix): void {
    const { isOnTop } = kindOf(thing);
    const lowestOnTop = this.items.list.value.find(({ content }) => kindOf(content).isOnTop);
    this.items.add(thing, { transform, under: isOnTop ? undefined : lowestOnTop });
  }

  /** Opens the editor of a kind, for a new thing. */
  write(kind: KindName): void {
    this.edited.set({ kind, item: null });
  }

  tap(item: CanvasItem<Thing>): void {
    const { kind, content } = item.content;
    const { Editor, restyled } = kindOf(item.content);
    const next = restyled?.(content) ?? content;
    if (Editor) this.edited.set({ kind, item });
    else if (next !== content) this.items.change(item, { kind, content: next } as Thing);
  }

  /** Takes what an editor has made, and puts it before the others; null where nothing is to stay. */
  endEdit(content: unknown): void {
    const { kind, item } = this.edited.value!;
    if (item) this.items.remove(item);
    if (content !== null) this.add({ kind, content } as Thing, item?.transform.value);
    this.edited.set(null);
  }

  /** The item with what lies on it now; nothing where it hasn't changed. */
  async finish(): Promise<DraftItem | undefined> {
    return this.isChanged ? this.drawnOn(this.item) : undefined;
  }

  /** An item of the same shape with all that lies on the canvas. */
  async drawnOn(item: DraftItem): Promise<DraftItem> {
    const placed = this.items.placed();
    if (placed.length === 0) return withoutOverlay(item, this.overlay.tool);
    const paintings = await Promise.all(placed.map(({ content }) => paintingOf(content)));
    const kept: Kept = { canvas: this.canvas, placed };
    return withDrawn(item, { ...this.overlay, state: kept }, (context) => {
      for (const [index, { transform }] of placed.entries())
        paintAt(context, this.canvas, transform, paintings[index]!);
    });
  }
}
