/*
 * Builds the quiz from what it shares with polls, with a letter or a tick before each option.
 * Tapping that mark in the editor makes its option the right one, which is stored as a place among
 * the options. Writing therefore has to move this place when an option goes.
 */
import { text } from "../texts";
import { type Block, boxed, row, tappable } from "./cards/blocks";
import { cardKind } from "./cards/card-kind";
import { border, choices, optionBox } from "./cards/choices";
import { primary, white } from "./cards/colors";
import { words } from "./cards/words";

const tick: Block = {
  width: 16,
  height: 12,
  paint(context) {
    Object.assign(context, { lineWidth: 3, lineCap: "round", lineJoin: "round", strokeStyle: primary });
    context.beginPath();
    context.moveTo(2, 6);
    context.lineTo(6, 10);
    context.lineTo(14, 2);
    context.stroke();
  },
};

const disc = { width: 30, height: 30, radius: 15 };

const look = choices({
  hint: () => text("Guess my favorite…"),
  room: optionBox.width - 70,
  option({ written, index, isNew, isEdited }, { paper, answer }) {
    // Four letters are enough, as `choices` shows no more than four rows.
    const letter = "ABCD"[index]!;
    // Viewers are to find out by themselves.
    const isMarked = isEdited && index === answer;
    const mark = isNew
      ? boxed(words("", { size: 18, color: "" }), { ...disc, border })
      : isMarked
        ? boxed(tick, { ...disc, fill: white })
        : boxed(words(letter, { size: 18, color: paper, isBold: true }), {
            ...{ ...disc, border: paper, thickness: 2 },
          });
    const button = { name: String(index), label: text("{letter} is right", { letter }), isPressed: isMarked };
    return boxed(row(isEdited && !isNew ? tappable(mark, button) : mark, 10, written), {
      ...{ ...optionBox, indent: 15, border },
      ...(isMarked && { fill: primary }),
    });
  },
});

/** Asks viewers to guess. */
export const quiz = cardKind({
  ...look,
  // Stands after the spread to replace the shared `write`, which it still calls for the options
  // themselves.
  write(content, field, written) {
    const part = look.write(content, field, written);
    // Emptying the field for one more removes nothing, so the lengths are compared rather than the
    // text.
    const isGone = part.options !== undefined && part.options.length < content.options.length;
    // The mark stays with its option, or goes to the one before.
    return isGone && Number(field) <= content.answer! ? { ...part, answer: content.answer! - 1 } : part;
  },
  // The button's name is the option's index, as given in `option`.
  tap: (_, button, change) => change({ answer: Number(button) }),
});
