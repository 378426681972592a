/*
 * Draws a card with a name, the time left in three units and the date on which it ends. Only the
 * end is stored; what is left is worked out from the clock at each painting, and `untilChange`
 * says when the digits will next differ. In the editor the time is a button that opens the date
 * sheet, whose turns go straight into the content. When the editor closes, `finish` decides
 * whether the card stays.
 */
import { showToast } from "~/core/toast";
import { language, localDigits } from "~/core/translations";
import { text } from "../texts";
import { type Block, boxed, canvasWidth, column, row, tappable } from "./cards/blocks";
import { type Card, cardKind } from "./cards/card-kind";
import { grey, inkOn, papers, white } from "./cards/colors";
import { chooseEndDate } from "./cards/end-date";
import { day, timeLeft } from "./cards/time-left";
import { words, writable } from "./cards/words";

/** Tells how long something is still to come. */
export interface Countdown extends Card {
  /** In milliseconds. */
  readonly end: number;
}

const width = 0.7 * canvasWidth;

/** Two digits, with a word under them. */
function unit(count: number, name: string, color: string, shade: string): Block {
  const tile = (digit: string) =>
    boxed(words(digit, { size: 45, color }), { width: 30, height: 60, fill: shade, radius: 5 });
  // There are tiles for two digits only, which is enough because the date sheet allows at most 99
  // days.
  const [tens, ones] = localDigits(String(count).padStart(2, "0"));
  return column(row(tile(tens!), 5, tile(ones!)), words(name, { size: 18, color }));
}

/** The time left, as it is whenever this is drawn. */
function ticking({ end, paper }: Countdown): Block {
  const now = () => {
    const left = end - Date.now();
    const shade = `rgb(158 158 158 / ${paper === white ? 30 : 70}%)`;
    // Below 1000 milliseconds all units are already rounded down to zero, so the digits turn grey
    // with the last second. The fixed width keeps units in place whatever the length of their
    // names.
    const [a, b, c] = timeLeft(left).map(([count, name]) =>
      boxed(unit(count, name, left < 1000 ? grey : inkOn(paper), shade), { width: 72, radius: 0 }),
    );
    const colon = column(words(":", { size: 40, color: inkOn(paper) }), 27);
    return row(a!, 2, colon, 2, b!, 2, colon, 2, c!);
  };
  const { width, height } = now();
  const untilChange = () => {
    const left = Math.max(0, end - Date.now());
    // One millisecond more than the rest, to land just past the change: with 5300 left it is 301,
    // after which 4999 are left and 4 seconds show. From a day up no seconds are shown, so it
    // waits for the minute. Zero once the end is reached.
    return left && (left % (left >= day ? 60_000 : 1000)) + 1;
  };
  return { width, height, untilChange, paint: (context) => now().paint(context) };
}

export const countdown = cardKind<Countdown>({
  hint: () => text("Name your countdown"),
  papers: papers.ofOthers,
  draw(content, isEdited) {
    const { title, paper, end } = content;
    const color = inkOn(paper);
    // `this` is the kind, so `draw` has to be called on it, as `cardKind` does.
    const named = { name: "title", text: title, hint: this.hint(), isEdited };
    // Viewers see a picture, in which the time stands still.
    const date = new Intl.DateTimeFormat(language.value, { dateStyle: "medium", timeStyle: "short" });
    const time = column(ticking(content), 4, words(date.format(end), { size: 17, color }));
    const button = { name: "end", label: text("Choose an end date") };
    return boxed(
      column(
        ...[25, writable(named, { size: 30, color, room: 0.65 * canvasWidth }), 10],
        ...[isEdited ? tappable(time, button) : time, 20],
      ),
      { width, fill: paper, radius: 15 },
    );
  },
  tap: ({ end }, _, change) => void chooseEndDate(end, (end) => change({ end })),
  staysOpen: true,
  // Compares with the clock anew, since the end may have passed while the editor was open. A name
  // of spaces alone counts as none.
  finish(content) {
    if (content.title.trim() && content.end > Date.now()) return content;
    showToast(text("A countdown needs a name and an end that is still to come."));
    return null;
  },
});
