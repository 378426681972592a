/*
 * Paints a hashtag, a mention or a link as one line of coloured letters on rounded paper. The sign
 * picks a list of looks and `look` is a place in that list, which a tap moves on by one. Text that
 * is too long is shortened before it is painted, and only links get a chain in front.
 */
import { shortened } from "../styled-text/broken-lines";
import { measureIn, writtenText } from "../styled-text/text-painting";
import { type Block, boxed, canvasWidth, row } from "./cards/blocks";
import { black, grey, primary, white } from "./cards/colors";
import { lettered, loadLettersOf } from "./cards/words";
import type { ThingKind } from "./thing";

interface Look {
  /** Of its letters, from left to right. */
  readonly colors: readonly string[];
  readonly paper: string;
}

const rainbow: Look = {
  colors: [
    ...["#ff0064", "#ff7600", "#ffd500", "#8cfe00", "#00e86c"],
    ...["#00f4f2", "#00ccff", "#70a2ff", "#a96cff"],
  ],
  paper: white,
};
const plain = (color: string): Look => ({ colors: [color, color], paper: white });
const pale: Look = { colors: [white, white], paper: grey };

/**
 * Taps go through each list in this order. Chips hold only the place, so another order here
 * changes how existing ones look.
 */
const looks = {
  hashtag: [rainbow, plain("#f44336"), pale],
  mention: [rainbow, plain(primary), pale],
  link: [plain(black), plain("#448aff"), pale],
} as const;

/** A hashtag, a name or an address. */
export interface Chip {
  readonly sign: keyof typeof looks;
  /** With its sign, such as "#sunset". */
  readonly text: string;
  /** The place of its look among those of its kind. */
  readonly look: number;
}

/** Two links of a chain. */
const chain = (color: string): Block => ({
  width: 42,
  height: 40,
  paint(context) {
    // Moves the origin to the middle of the 42 by 40 block, so that the chain turns around its own
    // centre.
    context.translate(21, 20);
    context.rotate(-Math.PI / 4);
    Object.assign(context, { lineWidth: 4, lineCap: "round", strokeStyle: color });
    context.beginPath();
    context.moveTo(-5, 0);
    context.lineTo(5, 0);
    for (const side of [-1, 1]) {
      context.moveTo(side * 4, 7);
      // The last argument flips the direction with the side, so that both arcs bulge outwards and
      // the links stay open towards the middle.
      context.arc(side * 9, 0, 7, Math.PI / 2, -Math.PI / 2, side > 0);
      context.lineTo(side * 4, -7);
    }
    context.stroke();
  },
});

export const chip: ThingKind<Chip> = {
  nameOf: ({ text }) => text,
  async paintingOf({ sign, text, look }) {
    // Has to come first, as the text is measured below and would get other widths in a fallback
    // font.
    await loadLettersOf({ text });
    const { colors, paper } = looks[sign][look]!;
    const styled = lettered(text, { size: 50, color: colors[0]! });
    // The 100 leave room for what stands around the text: for a link the chain's 42, a gap of 2
    // and 30 of paper.
    const shown = shortened(text, canvasWidth - 100, measureIn(styled));
    const name = writtenText({ ...styled, text: shown }, { margin: 0, colors });
    const inside = sign === "link" ? row(chain(colors[0]!), 2, name) : name;
    return boxed(inside, { width: inside.width + 30, margin: 5, fill: paper, radius: 10 });
  },
  restyled: (content) => ({ ...content, look: (content.look + 1) % looks[content.sign].length }),
};
