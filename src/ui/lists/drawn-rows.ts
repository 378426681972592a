/** Before any row has been measured, one is thought to be so high. */
const usualHeight = 60;

export type Places = ReadonlyMap<string, readonly [top: number, bottom: number]>;

/** The rows of a list that exist, with the room that stands in place of the others. Heights are in pixels. */
export class DrawnRows<Row> {
  /** Where each of them begins below the first one, and where the last one ends. */
  #starts: readonly number[] = [0];

  /** The rows from `first` up to `end`, which isn't among them. */
  constructor(
    readonly keyOf: (row: Row) => string,
    readonly rows: readonly Row[],
    readonly first: number,
    readonly end: number,
    public above = first * usualHeight,
    public below = (rows.length - end) * usualHeight,
  ) {}

  get #bottom(): number {
    return this.above + this.#starts.at(-1)!;
  }

  /** How high most of them are: a single long one says nothing of others. */
  get #usual(): number {
    const starts = this.#starts;
    const heights = starts.slice(1).map((start, index) => start - starts[index]!);
    return heights.sort((one, other) => one - other)[(heights.length - 1) >> 1] || usualHeight;
  }

  /** From where to where each row goes. */
  get places(): Places {
    const { keyOf, rows, first, end, above } = this;
    const starts = this.#starts;
    return new Map(
      rows
        .slice(first, end)
        .map((row, index) => [keyOf(row), [above + starts[index]!, above + starts[index + 1]!]]),
    );
  }

  /** Whether rows are missing between two heights. */
  isShort(from: number, to: number): boolean {
    return (this.first > 0 && this.above > from) || (this.end < this.rows.length && this.#bottom < to);
  }

  /** Those that lie between two heights. */
  between(from: number, to: number): DrawnRows<Row> {
    const { keyOf, rows, first, end, above, below } = this;
    const starts = this.#starts;
    const bottom = this.#bottom;
    const perRowAbove = above / first || 1;
    const perRowBelow = below / (rows.length - end) || 1;
    // Those that join what is there are like it, however high the others are.
    const most = from < bottom && to > above ? this.#usual : Number.POSITIVE_INFINITY;
    const indexAt = (height: number): number => {
      if (height < above) return first - Math.ceil((above - height) / Math.min(perRowAbove, most));
      if (height >= bottom) return end + Math.floor((height - bottom) / Math.min(perRowBelow, most));
      return first + starts.findLastIndex((start) => above + start <= height);
    };
    const topOf = (index: number): number => {
      if (index < first) return index * perRowAbove;
      return index > end ? bottom + (index - end) * perRowBelow : above + starts[index - first]!;
    };
    const start = Math.max(0, Math.min(indexAt(from), rows.length - 1));
    const next = Math.max(start + 1, Math.min(indexAt(to) + 1, rows.length));
    return new DrawnRows(keyOf, rows, start, next, topOf(start), bottom + below - topOf(next));
  }

  /** The same ones in a list that has changed. */
  among(rows: readonly Row[]): DrawnRows<Row> {
    const { keyOf, first, end, above } = this;
    const places = new Map(this.rows.slice(first, end).map((row, index) => [keyOf(row), first + index]));
    const moves = rows.flatMap((row, index) => {
      const place = places.get(keyOf(row));
      return place === undefined ? [] : [index - place];
    });
    const moved = nearest(moves);
    const next = Math.min(end + moved, rows.length);
    return new DrawnRows(keyOf, rows, Math.max(0, Math.min(first + moved, next - 1)), next, above, 0);
  }

  /**
   * Takes in where the rows begin now. Gives how far those have moved that a reader sees: `before` tells where they stood,
   * and of that they saw what lay between two heights. Where none of them is left, none has moved.
   */
  measure(starts: readonly number[], before: Places, from: number, to: number): number {
    this.#starts = starts;
    const moves = [...this.places].flatMap(([key, [now]]) => {
      const [top, bottom] = before.get(key) ?? [to, to];
      return bottom > from && top < to ? [now - top] : [];
    });
    return nearest(moves);
  }

  /** Lets the room above give way for rows that have moved. Gives how far to scroll where there isn't enough. */
  giveWay(moved: number): number {
    const { rows, first, end } = this;
    const height = this.#usual;
    const roomFor = (count: number, room: number) => (room > (count * height) / 2 ? room : count * height);
    const wanted = this.above - moved;
    this.above = first > 0 ? roomFor(first, wanted) : 0;
    this.below = end < rows.length ? roomFor(rows.length - end, this.below) : 0;
    return this.above - wanted;
  }
}

/** How far rows have moved together: one of them may have gone elsewhere by itself. */
const nearest = (moves: readonly number[]): number =>
  moves.reduce((one, other) => (Math.abs(other) < Math.abs(one) ? other : one), moves[0] ?? 0);
