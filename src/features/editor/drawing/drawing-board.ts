import type { Size } from "~/media/sizes";
import { fittedSize, keptInside, type Zoom, zoomedAbout } from "~/ui/image/zoom-geometry";
import { clamp, minus, origin, type Point, plus, times } from "~/ui/motion/point";
import type { Drawing } from "./drawing";
import { paintStroke, type Stroke } from "./stroke";

const mostZoom = 5;
/** A second finger that comes so soon means to zoom; the first one hasn't drawn. */
const hesitationMs = 250;

interface Drawn extends Stroke {
  points: Point[];
}

/** Lets one finger draw on a canvas, and two zoom it. `paper` covers the room; what lies around it is zoomed along. */
export class DrawingBoard {
  #zoom: Zoom = { scale: 1, offset: origin };
  #room: Size = { width: 1, height: 1 };
  /** Every finished stroke, as it is seen now. */
  readonly #finished = document.createElement("canvas");
  #drawn: readonly Stroke[] = [];
  readonly #fingers = new Map<number, Point>();
  #stroke: Drawn | null = null;
  #strokeBegan = 0;
  #strokePointer = "";
  #pinch: { zoom: Zoom; middle: Point; span: number } | null = null;

  constructor(
    private readonly room: HTMLElement,
    private readonly around: readonly HTMLElement[],
    private readonly paper: HTMLCanvasElement,
    private readonly drawing: Drawing,
    private readonly canvas: Size,
  ) {}

  listen(): () => void {
    const ended = new AbortController();
    const options = { signal: ended.signal };
    this.room.addEventListener("pointerdown", (event) => this.#down(event), options);
    this.room.addEventListener("pointermove", (event) => this.#move(event), options);
    this.room.addEventListener("pointerup", (event) => this.#up(event), options);
    this.room.addEventListener("pointercancel", (event) => this.#up(event), options);
    // Else the browser would take a tap right after a stroke for the end of a fling.
    const keepFromBrowser = (event: TouchEvent) => event.cancelable && event.preventDefault();
    this.room.addEventListener("touchmove", keepFromBrowser, { ...options, passive: false });
    this.room.addEventListener(
      "wheel",
      (event) => {
        event.preventDefault();
        const scale = clamp(this.#zoom.scale * (1 - event.deltaY / 500), 1, mostZoom);
        this.#show(zoomedAbout(this.#zoom, this.#fromMiddle(event), scale));
      },
      options,
    );
    const resized = new ResizeObserver(([entry]) => {
      const { width, height } = entry!.contentRect;
      this.#room = { width, height };
      for (const canvas of [this.paper, this.#finished]) {
        canvas.width = Math.round(width * devicePixelRatio);
        canvas.height = Math.round(height * devicePixelRatio);
      }
      this.#show(this.#zoom);
    });
    resized.observe(this.room);
    const endListening = this.drawing.strokes.listen(() => this.#drawChange());
    return () => {
      ended.abort();
      resized.disconnect();
      endListening();
    };
  }

  get #fitted(): Size {
    return fittedSize(this.canvas, this.#room);
  }

  /** Pixels of the room for each unit of the canvas. */
  get #scale(): number {
    return (this.#fitted.width / this.canvas.width) * this.#zoom.scale;
  }

  /** Where the canvas begins in the room. */
  get #corner(): Point {
    const { width, height } = this.#fitted;
    const { scale, offset } = this.#zoom;
    return {
      x: this.#room.width / 2 + offset.x - (width * scale) / 2,
      y: this.#room.height / 2 + offset.y - (height * scale) / 2,
    };
  }

  #inRoom({ clientX, clientY }: MouseEvent): Point {
    const { left, top } = this.room.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }

  #fromMiddle = (event: MouseEvent): Point =>
    minus(this.#inRoom(event), times({ x: this.#room.width, y: this.#room.height }, 0.5));

  #onCanvas = (event: MouseEvent): Point => times(minus(this.#inRoom(event), this.#corner), 1 / this.#scale);

  #show(zoom: Zoom): void {
    this.#zoom = keptInside(zoom, this.#fitted, this.#room);
    const { scale, offset } = this.#zoom;
    const transform = `translate(${offset.x}px, ${offset.y}px) scale(${scale})`;
    for (const { style } of this.around) style.transform = transform;
    this.#drawAll();
  }

  /** Lets `paint` draw in units of the canvas, and only on it. */
  #draw(on: HTMLCanvasElement, paint: (context: CanvasRenderingContext2D) => void): void {
    const context = on.getContext("2d")!;
    const { x, y } = times(this.#corner, devicePixelRatio);
    const scale = this.#scale * devicePixelRatio;
    context.save();
    context.setTransform(scale, 0, 0, scale, x, y);
    context.beginPath();
    context.rect(0, 0, this.canvas.width, this.canvas.height);
    context.clip();
    paint(context);
    context.restore();
  }

  /** Only what is new, as a rule. */
  #drawChange(): void {
    const { done } = this.drawing.strokes.value;
    const isOneMore = done.length === this.#drawn.length + 1 && done.at(-2) === this.#drawn.at(-1);
    if (!isOneMore) {
      this.#drawAll();
      return;
    }
    this.#drawn = done;
    this.#draw(this.#finished, (context) => paintStroke(context, done.at(-1)!));
    this.#showFinished();
  }

  #drawAll(): void {
    this.#drawn = this.drawing.strokes.value.done;
    this.#finished.getContext("2d")!.clearRect(0, 0, this.#finished.width, this.#finished.height);
    this.#draw(this.#finished, (context) => this.drawing.paint(context));
    this.#showFinished();
  }

  #showFinished(): void {
    const context = this.paper.getContext("2d")!;
    context.clearRect(0, 0, this.paper.width, this.paper.height);
    if (this.paper.width > 0 && this.paper.height > 0) context.drawImage(this.#finished, 0, 0);
  }

  #down(event: PointerEvent): void {
    if (event.button !== 0) return;
    // A hand that rests on the screen doesn't disturb the pen.
    if (event.pointerType === "touch" && this.#stroke && this.#strokePointer === "pen") return;
    this.room.setPointerCapture(event.pointerId);
    this.#fingers.set(event.pointerId, this.#fromMiddle(event));
    if (this.#fingers.size === 1) this.#begin(event);
    else {
      if (event.timeStamp - this.#strokeBegan < hesitationMs) this.#giveUp();
      else this.#finish();
      this.#beginPinch();
    }
  }

  #begin(event: PointerEvent): void {
    this.#stroke = { ...this.drawing.brush.value, points: [this.#onCanvas(event)] };
    this.#strokeBegan = event.timeStamp;
    this.#strokePointer = event.pointerType;
    this.#drawStroke(0);
  }

  #move(event: PointerEvent): void {
    if (!this.#fingers.has(event.pointerId)) return;
    this.#fingers.set(event.pointerId, this.#fromMiddle(event));
    if (this.#pinch) this.#zoomAlong();
    if (this.#pinch || !this.#stroke) return;
    const { points, kind } = this.#stroke;
    const isFree = kind === "pen" || kind === "eraser";
    const known = points.length;
    if (isFree) {
      const moves = event.getCoalescedEvents?.() ?? [];
      for (const move of moves.length > 0 ? moves : [event]) points.push(this.#onCanvas(move));
      if (!this.drawing.isBusy.value) this.drawing.isBusy.set(true);
    } else points[1] = this.#onCanvas(event);
    this.#drawStroke(isFree ? known - 1 : 0);
  }

  #drawStroke(from: number): void {
    const stroke = this.#stroke!;
    if (stroke.kind !== "pen" && stroke.kind !== "eraser") this.#showFinished();
    this.#draw(this.paper, (context) => paintStroke(context, stroke, from));
  }

  #up(event: PointerEvent): void {
    if (!this.#fingers.delete(event.pointerId)) return;
    if (this.#pinch) {
      if (this.#fingers.size === 0) this.#pinch = null;
      else this.#beginPinch();
    } else if (event.type === "pointercancel") this.#giveUp();
    else this.#finish();
  }

  #finish(): void {
    const stroke = this.#stroke;
    this.#stroke = null;
    this.#rest();
    // A tap draws a dot, but no shape.
    if (stroke && (stroke.points.length > 1 || stroke.kind === "pen" || stroke.kind === "eraser"))
      this.drawing.add(stroke);
  }

  #giveUp(): void {
    this.#stroke = null;
    this.#rest();
    this.#showFinished();
  }

  #rest(): void {
    if (this.drawing.isBusy.value) this.drawing.isBusy.set(false);
  }

  #hand(): { middle: Point; span: number } {
    const fingers = [...this.#fingers.values()];
    const middle = times(fingers.reduce(plus), 1 / fingers.length);
    const { x, y } = minus(fingers[0]!, middle);
    return { middle, span: Math.max(1, Math.hypot(x, y)) };
  }

  #beginPinch(): void {
    this.#pinch = { zoom: this.#zoom, ...this.#hand() };
  }

  #zoomAlong(): void {
    const { zoom, middle, span } = this.#pinch!;
    const now = this.#hand();
    const isPinched = this.#fingers.size > 1;
    const scale = isPinched ? clamp((zoom.scale * now.span) / span, 1, mostZoom) : zoom.scale;
    const zoomed = zoomedAbout(zoom, middle, scale);
    this.#show({ scale, offset: plus(zoomed.offset, minus(now.middle, middle)) });
  }
}
