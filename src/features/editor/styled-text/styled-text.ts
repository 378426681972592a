import { wait } from "~/core/wait";
import { lineHeightOf } from "./fonts";

/** A text that is put on a picture. */
export interface StyledText {
  readonly text: string;
  readonly family: string;
  /** In units of the canvas. */
  readonly size: number;
  /** How wide it may grow with its margins, in the same units; then its lines break. */
  readonly room: number;
  readonly alignment: "left" | "center" | "right";
  readonly isBold: boolean;
  readonly isItalic: boolean;
  readonly color: string;
  /** Behind the upper edges of the letters. */
  readonly outline: string | null;
  /** A rounded box behind the whole text. */
  readonly box: string | null;
}

export const plainText: StyledText = {
  text: "",
  family: "Vazirmatn Variable",
  size: 20,
  room: 390,
  alignment: "center",
  isBold: false,
  isItalic: false,
  color: "#ffffff",
  outline: null,
  box: null,
};

/** Around the letters, to the edge of the box. */
export const textMargin = 20;
export const boxRadius = 10;
export const outlineOffsets = [
  { x: -1.5, y: -1.5 },
  { x: 1.5, y: -1.5 },
] as const;

export const fontOf = ({ family, size, isBold, isItalic }: StyledText): string =>
  `${isItalic ? "italic " : ""}${isBold ? 700 : 400} ${size}px / ${lineHeightOf(family)} "${family}", "Vazirmatn Variable", sans-serif`;

/** Seconds. */
const patience = 8;

/** Resolves when the letters of the text can be drawn in its font, or with false when they can't be had. */
export async function loadFontOf(text: StyledText): Promise<boolean> {
  const loading = document.fonts.load(fontOf(text), text.text || "a").then(
    () => true,
    () => false,
  );
  return Promise.race([loading, wait(patience).then(() => false)]);
}
