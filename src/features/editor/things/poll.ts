/*
 * Builds the poll from what it shares with quizzes, adding its hint and the look of an option.
 */
import { text } from "../texts";
import { boxed } from "./cards/blocks";
import { cardKind } from "./cards/card-kind";
import { border, choices, optionBox } from "./cards/choices";

/** Asks viewers to choose. */
export const poll = cardKind(
  choices({
    hint: () => text("Ask a question"),
    room: optionBox.width - 50,
    // The indent is half of the 50 kept off `room`.
    option: ({ written, isNew }) =>
      boxed(written, {
        ...optionBox,
        indent: 25,
        ...(isNew ? { border } : { fill: "rgb(158 158 158 / 30%)" }),
      }),
  }),
);
