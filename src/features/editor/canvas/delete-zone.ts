import { Notifier } from "~/core/notifier";
import type { Point } from "~/ui/motion/point";

/** Around the bin, where a finger that hides it still counts. */
const reach = 20;

/** Where the items of one canvas are dropped to remove them. `DeleteTarget` shows it while an item moves. */
export class DeleteZone {
  readonly isMoving = new Notifier(false);
  /** An item is held over it. */
  readonly isOver = new Notifier(false);
  /** The bin on the screen, and its place while something moves. */
  target: Element | null = null;
  #place: DOMRect | undefined;

  /** An item moves, with the fingers at this point of the window. True where it would be dropped into the bin. */
  drag({ x, y }: Point): boolean {
    if (!this.isMoving.value) {
      this.#place = this.target?.getBoundingClientRect();
      this.isMoving.set(true);
    }
    const bin = this.#place;
    const isOver =
      bin !== undefined &&
      x > bin.left - reach &&
      x < bin.right + reach &&
      y > bin.top - reach &&
      y < bin.bottom + reach;
    if (isOver !== this.isOver.value) this.isOver.set(isOver);
    return isOver;
  }

  /** True where the item is to go. */
  drop(): boolean {
    const isOver = this.isOver.value;
    this.isMoving.set(false);
    this.isOver.set(false);
    return isOver;
  }
}
