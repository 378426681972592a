/*
 * Draws a sheet with a question and a box for the answer, and the user's avatar across its upper
 * edge. The picture is loaded before a card is painted; `draw` itself doesn't wait and takes a
 * letter if there is none.
 */
import { text } from "../texts";
import { boxed, canvasWidth, column, together } from "./cards/blocks";
import { type Card, cardKind } from "./cards/card-kind";
import { black, inkOn, papers, white } from "./cards/colors";
import { loadOwnAvatar, ownAvatar } from "./cards/own-avatar";
import { words, writable } from "./cards/words";

/** Asks viewers for a word. */
export const question = cardKind<Card>({
  hint: () => text("Ask me a question"),
  papers: papers.ofQuestions,
  load: loadOwnAvatar,
  draw({ title, paper }, isEdited) {
    const color = inkOn(paper);
    const avatar = ownAvatar();
    const asked = { name: "title", text: title, hint: this.hint(), isEdited };
    // Appends two hex digits for opacity, 99 being 60% and 33 being 20%, so the colours before
    // them must have six digits.
    const answer = boxed(words(text("Type something…"), { size: 17, color: `${color}99` }), {
      ...{ width: 0.7 * canvasWidth, height: 60, fill: `${paper === black ? white : black}33`, radius: 10 },
    });
    const room = 0.68 * canvasWidth;
    const sheet = boxed(column(55, writable(asked, { size: 30, color, room }), 30, answer, 20), {
      ...{ width: 0.75 * canvasWidth, fill: paper, radius: 15 },
    });
    // Half of the avatar stands out above the sheet; the 55 at the top of the column keep the
    // question clear of the other half.
    const above = avatar.height / 2;
    return together(sheet.width, above + sheet.height, [
      [0, above, sheet],
      [(sheet.width - avatar.width) / 2, 0, avatar],
    ]);
  },
});
