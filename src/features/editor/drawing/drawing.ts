import { Notifier } from "~/core/notifier";
import { type Brush, paintStroke, type Stroke } from "./stroke";

interface Strokes {
  readonly done: readonly Stroke[];
  /** The one taken back last comes first. */
  readonly undone: readonly Stroke[];
}

/** What is drawn on a canvas, with the brush that goes on with it. */
export class Drawing {
  readonly brush = new Notifier<Brush>({ kind: "pen", color: "#ffffff", width: 5 });
  readonly strokes: Notifier<Strokes>;
  /** A pen or eraser is down. */
  readonly isBusy = new Notifier(false);

  constructor(done: readonly Stroke[] = []) {
    this.strokes = new Notifier<Strokes>({ done, undone: [] });
  }

  choose(changes: Partial<Brush>): void {
    this.brush.set({ ...this.brush.value, ...changes });
  }

  add(stroke: Stroke): void {
    this.strokes.set({ done: [...this.strokes.value.done, stroke], undone: [] });
  }

  undo(): void {
    const { done, undone } = this.strokes.value;
    const last = done.at(-1);
    if (last) this.strokes.set({ done: done.slice(0, -1), undone: [last, ...undone] });
  }

  redo(): void {
    const [next, ...undone] = this.strokes.value.undone;
    if (next) this.strokes.set({ done: [...this.strokes.value.done, next], undone });
  }

  paint(context: CanvasRenderingContext2D): void {
    for (const stroke of this.strokes.value.done) paintStroke(context, stroke);
  }
}
