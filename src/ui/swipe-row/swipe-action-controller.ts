import { Notifier } from "~/core/notifier";

/** The row that opens now, or null when all are to close; every other open row closes. */
export const openingRow = new Notifier<object | null>(null);

/** What the rows of one list have in common. */
export class SwipeActionController {
  /** While true a tap on a row selects it, and no row can be swiped. */
  readonly isEditing = new Notifier(false);
  /** The indexes of the selected rows. */
  readonly selected = new Notifier<ReadonlySet<number>>(new Set());

  closeAll(): void {
    openingRow.set(null);
  }

  toggle(index: number): void {
    const selected = new Set(this.selected.value);
    if (!selected.delete(index)) selected.add(index);
    this.selected.set(selected);
  }
}
