/*
 * Draws a question above a bar on which an emoji sits near the start. The emoji is part of the
 * content: a choice in the bar above the keyboard changes it, and the card is drawn from it.
 */
import { text } from "../texts";
import { type Block, boxed, canvasWidth, column } from "./cards/blocks";
import { type Card, cardKind } from "./cards/card-kind";
import { darkGrey, grey, inkOn, papers, primary, white } from "./cards/colors";
import { EmojiBar } from "./cards/emoji-bar";
import { words, writable } from "./cards/words";

/** Asks viewers how much. */
export interface Slider extends Card {
  readonly emoji: string;
}

const width = 0.7 * canvasWidth;

function track(emoji: string, color: string): Block {
  const length = width - 70;
  // The filled part is fixed at a tenth of the length and 10 more; it doesn't stand for an answer.
  const filled = 0.1 * length + 10;
  const face = words(emoji, { size: 42, color });
  return {
    width: length,
    height: 9,
    paint(context) {
      for (const [end, fill] of [
        [length, grey],
        [filled, color],
      ] as const) {
        context.beginPath();
        context.roundRect(0, 0, end, 9, 4.5);
        context.fillStyle = fill;
        context.fill();
      }
      // Comes after both bars, which start at the left edge. A quarter of the emoji lies before
      // the end of the filled part, and its height is centred on the bar.
      context.translate(filled - face.width / 4, (9 - face.height) / 2);
      face.paint(context);
    },
  };
}

export const slider = cardKind<Slider>({
  hint: () => text("Ask a question"),
  papers: papers.ofOthers,
  draw({ title, paper, emoji }, isEdited) {
    const color = inkOn(paper);
    const asked = { name: "title", text: title, hint: this.hint(), isEdited };
    // Outside the editor a card without a title leaves out the hint and its space.
    const head =
      title || isEdited ? [30, writable(asked, { size: 30, color, room: 0.65 * canvasWidth })] : [15];
    // White and dark grey papers get a green bar; the others are colourful, so theirs is white.
    const bar = track(emoji, [white, darkGrey].includes(paper) ? primary : white);
    return boxed(column(...head, 25, bar, 40), { width, fill: paper, radius: 15 });
  },
  tools: ({ emoji }, change) => <EmojiBar chosen={emoji} onChoose={(emoji) => change({ emoji })} />,
});
