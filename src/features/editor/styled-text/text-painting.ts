import { type Painting, textCanvas } from "../canvas/painting";
import { brokenLines } from "./broken-lines";
import { lineHeightOf } from "./fonts";
import { boxRadius, fontOf, loadFontOf, outlineOffsets, type StyledText, textMargin } from "./styled-text";

let ruler: CanvasRenderingContext2D | undefined;

/** The lines of a text, and the room that they take with their margins. */
export function layOut(styled: StyledText) {
  ruler ??= textCanvas().getContext("2d")!;
  ruler.font = fontOf(styled);
  const measure = (text: string) => ruler!.measureText(text).width;
  const lines = brokenLines(styled.text, styled.room - 2 * textMargin, measure);
  const lineHeight = styled.size * lineHeightOf(styled.family);
  // As style sheets place letters: the font's own height stands in the middle of the line.
  const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = ruler.measureText("a");
  return {
    lines,
    lineHeight,
    baseline: (lineHeight + ascent - descent) / 2,
    width: Math.ceil(Math.max(...lines.map((line) => measure(line.text)))) + 2 * textMargin,
    height: lines.length * lineHeight + 2 * textMargin,
  };
}

/** A text as it is drawn, once its font is there. */
export async function textPainting(styled: StyledText): Promise<Painting> {
  await loadFontOf(styled);
  const { alignment, color, outline, box } = styled;
  const { lines, lineHeight, baseline, width, height } = layOut(styled);
  const x = { left: textMargin, center: width / 2, right: width - textMargin }[alignment];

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
      context.textAlign = alignment;
      const write = (color: string, offset: { x: number; y: number }) => {
        context.fillStyle = color;
        for (const [index, line] of lines.entries()) {
          context.direction = line.direction;
          context.fillText(line.text, x + offset.x, textMargin + index * lineHeight + baseline + offset.y);
        }
      };
      if (outline) for (const offset of outlineOffsets) write(outline, offset);
      write(color, { x: 0, y: 0 });
    },
  };
}
