import { language, localDigits } from "./translations";

/** The time of day in the reader's digits, such as "09:05". */
export function timeOfDay(milliseconds: number): string {
  const time = new Date(milliseconds);
  const parts = [time.getHours(), time.getMinutes()];
  return localDigits(parts.map((part) => String(part).padStart(2, "0")).join(":"));
}

export const isSameDay = (one: number, other: number): boolean =>
  Math.abs(one - other) < 90_000_000 && new Date(one).getDate() === new Date(other).getDate();

/** The date in words, by the reader's calendar: "December 31, 2026". */
export const dayInWords = (milliseconds: number): string =>
  new Intl.DateTimeFormat(language.value, { dateStyle: "long" }).format(milliseconds);
