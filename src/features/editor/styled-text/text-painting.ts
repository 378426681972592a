import { newCanvas, type Painting } from "../canvas/painting";
import { brokenLines } from "./broken-lines";
import { lineHeightOf } from "./fonts";
import { boxRadius, fontOf, loadFontOf, outlineOffsets, type StyledText, textMargin } from "./styled-text";

/** Letters stand as close as in text fields, also beside a space. */
const asFields = "optimizeLegibility";

let ruler: CanvasRenderingContext2D | undefined;

/** How a text can be measured in its font. */
export function measureIn(styled: StyledText): (text: string) => number {
  ruler ??= newCanvas({ width: 1, height: 1 }).getContext("2d")!;
  ruler.font = fontOf(styled);
  ruler.textRendering = asFields;
  return (text) => ruler!.measureText(text).width;
}

/** The lines of a text, and the room that they take with their margins. */
export function layOut(styled: StyledText, margin = textMargin) {
  const measure = measureIn(styled);
  const lines = brokenLines(styled.text, styled.room - 2 * margin, measure);
  const lineHeight = styled.size * lineHeightOf(styled.family);
  // As style sheets place letters: the font's own height stands in the middle of the line.
  const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = ruler!.measureText("a");
  return {
    lines,
    lineHeight,
    baseline: (lineHeight + ascent - descent) / 2,
    width: Math.ceil(Math.max(...lines.map((line) => measure(line.text)))) + 2 * margin,
    height: lines.length * lineHeight + 2 * margin,
  };
}

interface Writing {
  margin?: number;
  /** From left to right, in the place of its one colour. */
  colors?: readonly string[];
}

/** A text whose font is there, as it is drawn. */
export function writtenText(styled: StyledText, { margin = textMargin, colors }: Writing = {}): Painting {
  const { alignment, color, outline, box } = styled;
  const { lines, lineHeight, baseline, width, height } = layOut(styled, margin);
  const x = { left: margin, center: width / 2, right: width - margin }[alignment];

  return {
    width,
    height,
    paint(context) {
      if (box) {
        context.fillStyle = box;
        context.beginPath();
        context.roundRect(0, 0, width, height, boxRadius);
        context.fill();
      }
      context.font = fontOf(styled);
      context.textRendering = asFields;
      context.textAlign = alignment;
      const write = (color: string | CanvasGradient, offset: { x: number; y: number }) => {
        context.fillStyle = color;
        for (const [index, line] of lines.entries()) {
          context.direction = line.direction;
          context.fillText(line.text, x + offset.x, margin + index * lineHeight + baseline + offset.y);
        }
      };
      if (outline) for (const offset of outlineOffsets) write(outline, offset);
      const ink = context.createLinearGradient(margin, 0, width - margin, 0);
      for (const [index, color] of colors?.entries() ?? [])
        ink.addColorStop(index / (colors!.length - 1), color);
      write(colors ? ink : color, { x: 0, y: 0 });
    },
  };
}

/** A text as it is drawn, once its font is there. */
export async function textPainting(styled: StyledText): Promise<Painting> {
  await loadFontOf(styled);
  return writtenText(styled);
}
