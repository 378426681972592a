import type { Point } from "~/ui/motion/point";
import { applied, type Matrix, scaleOf } from "../canvas/matrix";

/** From its first point to its last. */
export type Shape =
  "line" | "arrow" | "doubleArrow" | "rectangle" | "oval" | "filledRectangle" | "filledOval";

export interface Brush {
  readonly kind: "pen" | "eraser" | Shape;
  readonly color: string;
  /** In units of the canvas, like the points. */
  readonly width: number;
}

/** What one touch has drawn. */
export interface Stroke extends Brush {
  readonly points: readonly Point[];
}

const middle = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });

/** Draws a stroke, or of what a pen or eraser does only what came after the point `from`. */
export function paintStroke(context: CanvasRenderingContext2D, stroke: Stroke, from = 0): void {
  const { kind, points, color, width } = stroke;
  const first = points[0]!;
  const last = points.at(-1)!;
  context.save();
  context.lineWidth = width;
  context.lineCap = "round";
  context.lineJoin = "round";
  context.strokeStyle = color;
  context.fillStyle = color;
  context.beginPath();
  if (kind === "pen" || kind === "eraser") {
    if (kind === "eraser") context.globalCompositeOperation = "destination-out";
    traceCurve(context, points, from);
  } else if (kind === "rectangle" || kind === "filledRectangle") {
    context.rect(first.x, first.y, last.x - first.x, last.y - first.y);
  } else if (kind === "oval" || kind === "filledOval") {
    const { x, y } = middle(first, last);
    context.ellipse(x, y, Math.abs(last.x - first.x) / 2, Math.abs(last.y - first.y) / 2, 0, 0, 2 * Math.PI);
  } else {
    context.moveTo(first.x, first.y);
    context.lineTo(last.x, last.y);
    if (kind !== "line") traceHead(context, first, last, width);
    if (kind === "doubleArrow") traceHead(context, last, first, width);
  }
  if (kind === "filledRectangle" || kind === "filledOval") context.fill();
  else context.stroke();
  context.restore();
}

/** A smooth line: it passes the middles between the points, and bends at the points. */
function traceCurve(context: CanvasRenderingContext2D, points: readonly Point[], from: number): void {
  const start = from > 0 ? middle(points[from - 1]!, points[from]!) : points[0]!;
  context.moveTo(start.x, start.y);
  for (let index = Math.max(1, from); index < points.length - 1; index++) {
    const bend = points[index]!;
    const end = middle(bend, points[index + 1]!);
    context.quadraticCurveTo(bend.x, bend.y, end.x, end.y);
  }
  const last = points.at(-1)!;
  context.lineTo(last.x, last.y);
}

function traceHead(context: CanvasRenderingContext2D, from: Point, tip: Point, width: number): void {
  const angle = Math.atan2(tip.y - from.y, tip.x - from.x);
  const length = 10 + 2.5 * width;
  for (const side of [-0.5, 0.5]) {
    context.moveTo(tip.x, tip.y);
    context.lineTo(tip.x - length * Math.cos(angle + side), tip.y - length * Math.sin(angle + side));
  }
}

/** The same stroke on a canvas that lies elsewhere, or is larger. */
export const movedStroke = (stroke: Stroke, matrix: Matrix): Stroke => ({
  ...stroke,
  points: stroke.points.map((point) => applied(matrix, point)),
  width: stroke.width * scaleOf(matrix),
});
