/** The colours that texts and brushes are offered, by name. */
export const palette = {
  White: "#ffffff",
  Red: "#f44336",
  Pink: "#e91e63",
  Purple: "#9c27b0",
  "Deep purple": "#673ab7",
  Indigo: "#3f51b5",
  Blue: "#2196f3",
  "Light blue": "#03a9f4",
  Cyan: "#00bcd4",
  Teal: "#009688",
  Green: "#4caf50",
  "Light green": "#8bc34a",
  Lime: "#cddc39",
  Yellow: "#ffeb3b",
  Amber: "#ffc107",
  Orange: "#ff9800",
  "Deep orange": "#ff5722",
  Brown: "#795548",
  Gray: "#9e9e9e",
  "Blue gray": "#607d8b",
  Black: "#000000",
} as const;

/**
 * Taken from the keys above, so a colour that is added there is a valid name at once.
 */
export type ColorName = keyof typeof palette;

/**
 * In the order written above. Object.keys is typed as string[], hence the cast.
 */
export const allColors = Object.keys(palette) as ColorName[];
