/** The rows that exist: those from `first` up to `end`, which isn't among them. */
export interface Drawn<Row> {
  readonly rows: readonly Row[];
  readonly first: number;
  readonly end: number;
}

/** Before any row has been measured, one is thought to be so high. */
const usualHeight = 60;

/** How much room the rows of a list take: each as high as it was last, and those that were never drawn like most. */
export class RowRoom<Row> {
  /** In place of the rows before and after the drawn ones, in pixels. */
  above = 0;
  below = 0;
  drawn: Drawn<Row> | null = null;
  readonly #heights = new Map<string, number>();
  #sum = 0;

  constructor(readonly keyOf: (row: Row) => string) {}

  measure(row: Row, height: number): void {
    const key = this.keyOf(row);
    this.#sum += height - (this.#heights.get(key) ?? 0);
    this.#heights.set(key, height);
  }

  #heightOf(row: Row): number {
    const { size } = this.#heights;
    return this.#heights.get(this.keyOf(row)) ?? (size > 0 ? this.#sum / size : usualHeight);
  }

  /** From the top of one row to that of another; less than nothing towards the beginning. */
  between(rows: readonly Row[], from: number, to: number): number {
    if (to < from) return -this.between(rows, to, from);
    let height = 0;
    for (let index = from; index < to; index++) height += this.#heightOf(rows[index]!);
    return height;
  }

  /** The rows that lie between two heights. */
  rowsIn({ rows, first }: Drawn<Row>, from: number, to: number): Drawn<Row> {
    let top = this.above;
    let start = first;
    while (start > 0 && top > from) top -= this.#heightOf(rows[--start]!);
    while (start < rows.length - 1 && top + this.#heightOf(rows[start]!) < from)
      top += this.#heightOf(rows[start++]!);
    let end = start;
    while (end < rows.length && top < to) top += this.#heightOf(rows[end++]!);
    return { rows, first: start, end };
  }

  /** The same rows in a list that has changed. `more`: what comes after the last one is likely to be in view. */
  follow({ rows: before, first, end }: Drawn<Row>, rows: readonly Row[], more: number): Drawn<Row> {
    const places = new Map(before.slice(first, end).map((row, index) => [this.keyOf(row), first + index]));
    // One of them may have gone elsewhere by itself.
    let moved = Number.POSITIVE_INFINITY;
    for (const [index, row] of rows.entries()) {
      const place = places.get(this.keyOf(row));
      if (place !== undefined && Math.abs(index - place) < Math.abs(moved)) moved = index - place;
    }
    if (!Number.isFinite(moved)) moved = 0;
    const last = Math.min(rows.length, end + moved + (end === before.length ? more : 0));
    return { rows, first: Math.max(0, Math.min(first + moved, last - more)), end: last };
  }
}
