/*
 * Offers a day written out in two calendars and paints the chosen one as a single line fitted to
 * the canvas. The words are fixed when they are offered, so a date doesn't move on with time; a
 * tap changes only its colour.
 */
import { nextIn } from "~/core/next-in";
import { canvasWidth, fitted } from "./cards/blocks";
import { black, white } from "./cards/colors";
import { loadLettersOf, words } from "./cards/words";
import type { ThingKind } from "./thing";

/** A day in words. */
export interface WrittenDate {
  readonly text: string;
  readonly size: number;
  readonly color: string;
}

const colors = [white, black, "#f44336"];

/**
 * The Persian locale brings its own calendar and digits; upper case changes only the English
 * words.
 */
const written = (day: Date, locale: string): string =>
  new Intl.DateTimeFormat(locale, { dateStyle: "long" }).format(day).toUpperCase();

/** A day in the calendar that most of the world uses, and in the Persian one. */
export const datesOf = (day: Date): readonly WrittenDate[] => [
  { text: written(day, "en-US"), size: 80, color: white },
  { text: written(day, "fa-IR"), size: 60, color: white },
];

export const date: ThingKind<WrittenDate> = {
  nameOf: ({ text }) => text,
  async paintingOf({ text, size, color }) {
    await loadLettersOf({ text });
    return fitted(words(text, { size, color }, 20), 0.9 * canvasWidth);
  },
  restyled: (content) => ({ ...content, color: nextIn(colors, content.color) }),
};
