import { text } from "../../texts";
import { type Block, boxed, canvasWidth, column } from "./blocks";
import type { Card, CardKind } from "./card-kind";
import { black, grey, papers, white } from "./colors";
import { writable } from "./words";

/** A card with answers to choose from. */
export interface Choices extends Card {
  readonly options: readonly string[];
  /** The place of a quiz's right answer. */
  readonly answer?: number;
}

/** The first two stay, empty or not. */
const [fewest, most] = [2, 4];

/** Of all that lies on the card. */
const width = 0.7 * canvasWidth;

/** What an option stands on; one that is still to be written has only its border. */
export const optionBox = { width, height: 50, margin: 10, radius: 20 };
export const border = grey;

export interface Option {
  /** Its text, on as many lines as it needs. */
  written: Block;
  index: number;
  /** A field for one more. */
  isNew: boolean;
  isEdited: boolean;
}

interface Look {
  hint: () => string;
  option: (option: Option, content: Choices) => Block;
  /** For the text of an option. */
  room: number;
}

/** What polls and quizzes have in common. */
export const choices = ({ hint, option, room }: Look) =>
  ({
    hint,
    papers: papers.ofChoices,
    draw(content, isEdited) {
      const { title, options, paper } = content;
      const asked = { name: "title", text: title, hint: hint(), isEdited };
      const head = boxed(writable(asked, { size: 30, color: white, room: width }), {
        ...{ width: 0.75 * canvasWidth, margin: 15, fill: paper, radius: [15, 15, 0, 0] },
      });
      const shown = isEdited && options.length < most ? [...options, ""] : options;
      const rows = shown.map((answer, index) => {
        const isNew = index === options.length;
        const field = {
          ...{ name: String(index), text: answer, isEdited },
          hint: isNew ? text("Add another option…") : index === 0 ? text("Yes") : text("No"),
        };
        const written = writable(field, { size: 20, color: black, alignment: "left", room });
        return option({ written, index, isNew, isEdited }, content);
      });
      const body = boxed(column(20, ...rows.flatMap((row) => [row, 10]), 10), {
        ...{ width: head.width, fill: white, radius: [0, 0, 15, 15] },
      });
      // They overlap, so that nothing shines through between them.
      return column(head, -1, body);
    },
    write({ options }, field, written) {
      if (field === "title") return { title: written };
      const index = Number(field);
      // An option is gone once it is empty.
      return { options: options.toSpliced(index, 1, ...(written || index < fewest ? [written] : [])) };
    },
  }) satisfies CardKind<Choices>;
