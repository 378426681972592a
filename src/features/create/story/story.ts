import { listenToAll, Notifier } from "~/core/notifier";
import type { Placed } from "~/features/editor/canvas/canvas-items";
import { identity, type Matrix } from "~/features/editor/canvas/matrix";
import type { Thing } from "~/features/editor/things/things";
import { ThingsOnItem } from "~/features/editor/things/things-on-item";
import { type DraftItem, isAsTaken, withEdits } from "~/media/draft-item";
import type { FilterClip } from "~/ui/color-filters/filter-clips";
import { movedOnStage } from "./story-item";

/** A story in the making as the device can keep it. */
export interface StoryDraft {
  /** The photo or video in its frame, with its filter and what is drawn on it. */
  readonly item: DraftItem;
  readonly place: Matrix;
  readonly things: readonly Placed<Thing>[];
}

/** A story in the making. From back to front: the photo or video, the drawing, stickers, texts. */
export class Story {
  readonly item: Notifier<DraftItem>;
  /** Where the user has moved the photo or video, on the canvas of the things. */
  readonly place: Notifier<Matrix>;
  readonly things: ThingsOnItem;
  /** Told what the user has chosen last: a filter, or the picture without one. */
  readonly filterChosen = new Notifier<FilterClip | null>(null);
  /** Told after each step. */
  readonly listen: (listener: () => void) => () => void;

  constructor({ item, place, things }: StoryDraft) {
    this.item = new Notifier(item);
    this.place = new Notifier(place);
    this.things = new ThingsOnItem(item, { tool: "things" }, things);
    const { list, deleteZone } = this.things.items;
    this.listen = listenToAll(this.item, this.place, list, deleteZone.isMoving);
  }

  static begin = (item: DraftItem) => new Story({ item, place: identity, things: [] });

  get draft(): StoryDraft {
    return {
      item: this.item.value,
      place: this.place.value,
      things: this.things.items.placed(),
    };
  }

  get isEdited(): boolean {
    const { filters, overlays } = this.item.value.edits;
    const isMoved = this.place.value.some((part, index) => part !== identity[index]);
    return filters.length > 0 || overlays.length > 0 || isMoved || this.things.items.list.value.length > 0;
  }

  /** Something would be lost that the user has made. */
  get isWorthKeeping(): boolean {
    return this.item.value.source.isFromCamera || this.isEdited;
  }

  /** Leaves only the photo or video as it was. */
  reset(): void {
    this.item.set(withEdits(this.item.value, { filters: [], overlays: [] }));
    this.place.set(identity);
    this.things.items.list.set([]);
  }

  setFilter(filter: FilterClip | null): void {
    this.item.set(withEdits(this.item.value, { filters: filter ? [{ ...filter, shownIn: null }] : [] }));
    this.filterChosen.set(filter);
  }

  /** Without the things on it. */
  get moved(): DraftItem {
    return movedOnStage(this.item.value, this.things.canvas, this.place.value);
  }

  /** All of it as one item, which files are made of. */
  finished(): Promise<DraftItem> {
    return this.things.drawnOn(this.moved);
  }

  /** The same for the phone, which gets the photo or video itself where nothing was done to it. */
  async forPhone(): Promise<DraftItem> {
    const { stage: _, ...plain } = this.item.value;
    return this.isEdited || !isAsTaken(plain) ? this.finished() : plain;
  }
}
