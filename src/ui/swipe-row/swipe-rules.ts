export const actionWidth = 80;
const overDrag = 100;

/** Where a row's content comes to lie when the finger moves on; a negative offset uncovers the actions. */
export function draggedOffset(offset: number, move: number, actionCount: number): number {
  const open = actionWidth * actionCount;
  if (open === 0) return 0;
  const step = -offset > open && move < 0 ? move / 9 : move;
  return Math.min(0, Math.max(offset + step, -open - overDrag));
}

/** Whether a row stays open when it is let go: a fling decides, else a quarter of the way. */
export const opensOnRelease = (offset: number, velocity: number, actionCount: number): boolean =>
  actionCount > 0 && (velocity === 0 ? -offset >= (actionWidth * actionCount) / 4 : velocity < 0);
