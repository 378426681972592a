import type { Size } from "~/media/sizes";
import type { Painting } from "../../canvas/painting";
import type { StyledText } from "../../styled-text/styled-text";

/** As wide as the canvas on a phone's screen, in its units: the widths of things are parts of it. */
export const canvasWidth = 390;

/** A place where an editor lays a field or a button. */
export interface Spot extends Size {
  readonly name: string;
  readonly x: number;
  readonly y: number;
  /** Says what it is for, in a field until something is written there. */
  readonly label: string;
  /** Of a field: what is written there, and how. */
  readonly styled?: StyledText;
  /** Of a button that can be pressed. */
  readonly isPressed?: boolean;
}

/** What things are built of: each draws its parts, and knows the places of their spots. */
export interface Block extends Painting {
  readonly spots?: readonly Spot[];
}

type Part = readonly [x: number, y: number, part: Block];

/** Parts at their places, from back to front. */
export function together(width: number, height: number, parts: readonly Part[]): Block {
  return {
    width,
    height,
    untilChange: parts.find(([, , part]) => part.untilChange)?.[2].untilChange,
    spots: parts.flatMap(([x, y, { spots = [] }]) =>
      spots.map((spot) => ({ ...spot, x: spot.x + x, y: spot.y + y })),
    ),
    paint(context) {
      for (const [x, y, part] of parts) {
        context.save();
        context.translate(x, y);
        part.paint(context);
        context.restore();
      }
    },
  };
}

/** Parts side by side or under each other, with their middles on a line. A number is a gap. */
function lined(parts: readonly (Block | number)[], isRow: boolean): Block {
  const blocks = parts.filter((part) => typeof part !== "number");
  const breadth = Math.max(...blocks.map(({ width, height }) => (isRow ? height : width)));
  let length = 0;
  const placed: Part[] = [];
  for (const part of parts) {
    if (typeof part === "number") length += part;
    else if (isRow) {
      placed.push([length, (breadth - part.height) / 2, part]);
      length += part.width;
    } else {
      placed.push([(breadth - part.width) / 2, length, part]);
      length += part.height;
    }
  }
  return isRow ? together(length, breadth, placed) : together(breadth, length, placed);
}
export const row = (...parts: (Block | number)[]): Block => lined(parts, true);
export const column = (...parts: (Block | number)[]): Block => lined(parts, false);

interface Box {
  width: number;
  /** It is higher where what it holds needs that, with `margin` above and below. */
  height?: number;
  margin?: number;
  /** From the left edge to what it holds, which else stands in the middle. */
  indent?: number;
  fill?: string;
  border?: string;
  thickness?: number;
  radius: number | number[];
}

/** Something on a rounded box. */
export function boxed(inside: Block, box: Box): Block {
  const { width, margin = 0, indent = (width - inside.width) / 2, fill, border, thickness = 1, radius } = box;
  const height = Math.max(box.height ?? 0, inside.height + 2 * margin);
  const back: Block = {
    width,
    height,
    paint(context) {
      context.beginPath();
      const edge = border ? thickness / 2 : 0;
      context.roundRect(edge, edge, width - 2 * edge, height - 2 * edge, radius);
      if (fill) {
        context.fillStyle = fill;
        context.fill();
      }
      if (border) {
        context.strokeStyle = border;
        context.lineWidth = thickness;
        context.stroke();
      }
    },
  };
  return together(width, height, [
    [0, 0, back],
    [indent, (height - inside.height) / 2, inside],
  ]);
}

/** Something that an editor lets the user tap. */
export const tappable = (
  { width, height, ...inside }: Block,
  button: Pick<Spot, "name" | "label" | "isPressed">,
): Block => ({ ...inside, width, height, spots: [{ ...button, x: 0, y: 0, width, height }] });

/** As large as it is, or smaller where it is wider than the room. */
export function fitted(block: Block, room: number): Block {
  const share = Math.min(1, room / block.width);
  return {
    width: block.width * share,
    height: block.height * share,
    paint(context) {
      context.scale(share, share);
      block.paint(context);
    },
  };
}
