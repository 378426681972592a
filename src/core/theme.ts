import { Notifier } from "./notifier";

export type ThemeType = "dark" | "light";

/** The theme on show. Colours and text styles live in the style sheet, by role. */
export const theme = new Notifier<ThemeType>("dark");
