import { localDigits } from "~/core/translations";
import { type Block, boxed, row } from "./cards/blocks";
import { white } from "./cards/colors";
import { loadLettersOf, words } from "./cards/words";
import type { ThingKind } from "./thing";

/** A time of day, each part with two digits. */
export interface Clock {
  readonly hour: string;
  readonly minute: string;
}

export const timeOf = (moment: Date): Clock => ({
  hour: String(moment.getHours()).padStart(2, "0"),
  minute: String(moment.getMinutes()).padStart(2, "0"),
});

const height = 90;
/** Of the height: where the upper half of a leaf ends, and the lower one begins. */
const [above, below] = [0.5, 0.53];

/** A leaf of a flip clock, with a gap across its middle. */
function leaf(digit: string): Block {
  const face = boxed(words(localDigits(digit), { size: 72, color: white }), { width: 50, height, radius: 5 });
  return {
    ...face,
    paint(context) {
      const halves = new Path2D();
      halves.rect(0, 0, face.width, above * height);
      halves.rect(0, below * height, face.width, (1 - below) * height);
      context.clip(halves);
      const shade = context.createLinearGradient(0, 0, 0, height);
      shade.addColorStop(0.5, "rgb(158 158 158 / 60%)");
      shade.addColorStop(0.5, "rgb(158 158 158 / 90%)");
      context.fillStyle = shade;
      context.beginPath();
      context.roundRect(0, 0, face.width, height, 5);
      context.fill();
      face.paint(context);
    },
  };
}

export const clock: ThingKind<Clock> = {
  nameOf: ({ hour, minute }) => localDigits(`${hour}:${minute}`),
  async paintingOf(content) {
    await loadLettersOf(content);
    const [a, b, c, d] = [...content.hour, ...content.minute].map(leaf);
    return row(a!, 1, b!, 8, c!, 1, d!);
  },
};
