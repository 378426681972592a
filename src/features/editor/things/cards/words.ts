import { loadFontOf, plainText, type StyledText } from "../../styled-text/styled-text";
import { writtenText } from "../../styled-text/text-painting";
import { text } from "../../texts";
import type { Block } from "./blocks";

type Lettering = Pick<StyledText, "size" | "color"> & Partial<StyledText>;

/** How things say something. Without a room it stays on one line. */
export const lettered = (text: string, lettering: Lettering): StyledText => ({
  ...plainText,
  family: "Baloo Bhaijaan 2",
  room: Number.POSITIVE_INFINITY,
  ...lettering,
  text,
});

export const words = (text: string, lettering: Lettering, margin = 0): Block =>
  writtenText(lettered(text, lettering), { margin });

interface Field {
  name: string;
  text: string;
  /** Stands there until something is written. */
  hint: string;
  /** An editor's field shows the text in the place of the card. */
  isEdited: boolean;
}

/** Words that the user can change. */
export function writable(field: Field, lettering: Lettering & { room: number }): Block {
  const { name, text, hint, isEdited } = field;
  const shown = words(text || hint, lettering);
  if (!isEdited) return shown;
  const place = { width: lettering.room, height: shown.height };
  const spot = { ...place, x: 0, y: 0, name, label: hint, styled: lettered(text, lettering) };
  return { ...place, paint() {}, spots: [spot] };
}

/** Resolves when all that a thing says can be drawn. */
export async function loadLettersOf(content: object): Promise<void> {
  // Besides what the user has written there are words of the app's own.
  const letters = JSON.stringify(content) + text("Type something…");
  const load = (isBold: boolean) => loadFontOf(lettered(letters, { size: 20, color: "", isBold }));
  await Promise.all([load(false), load(true)]);
}
