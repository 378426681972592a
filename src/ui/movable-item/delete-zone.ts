import { Notifier } from "~/core/notifier";
import type { Point } from "../motion/point";

/** Where the items of one canvas are dropped to remove them. The canvas shows it while an item moves. */
export class DeleteZone {
  readonly isMoving = new Notifier(false);
  /** An item is held over it. */
  readonly isOver = new Notifier(false);
}

/** Whether a point of the screen lies over the zone, above the middle of the lower edge. */
export const isOverDeleteZone = ({ x, y }: Point, width: number, height: number): boolean =>
  x > width / 2 - 50 && x < width / 2 + 20 && y > height - 240 && y < height - 180;
