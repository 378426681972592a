import { commonTexts } from "./common-texts";
import { Notifier } from "./notifier";

export type Language = "en" | "fa";
export const supportedLocales: readonly Language[] = ["en", "fa"];
/** Each in its own words, for those who can't read the one on show. */
export const languageNames: Readonly<Record<Language, string>> = { en: "English", fa: "فارسی" };

/** The language on show. */
export const language = new Notifier<Language>("en");

export const isPersian = (): boolean => language.value === "fa";

/** The names between braces: "number" in "We sent the code to {number}". */
type Gap<Text extends string> = Text extends `${string}{${infer Name}}${infer Rest}`
  ? Name | Gap<Rest>
  : never;
type Gaps<Text extends string> = [Gap<Text>] extends [never]
  ? []
  : [gaps: Readonly<Record<Gap<Text>, string | number>>];

/**
 * What a part of the app says, in Persian by the English text. Gives the function that writes a text in the user's
 * language: `text("Follow")`, or with gaps `text("{count} posts", { count: 3 })`. Texts of the whole app are included.
 */
export function texts<const Own extends Readonly<Record<string, string>>>(own: Own) {
  const persian: Readonly<Record<string, string>> = { ...commonTexts, ...own };
  return <Text extends (keyof Own | keyof typeof commonTexts) & string>(
    text: Text,
    ...[gaps]: Gaps<Text>
  ): string => {
    const words = isPersian() ? persian[text]! : text;
    const values = gaps as Readonly<Record<string, string | number>> | undefined;
    return values
      ? words.replace(/\{(\w+)\}/g, (_, name) => {
          const value = values[name]!;
          return typeof value === "number" ? localDigits(value) : value;
        })
      : words;
  };
}

export const commonText = texts({});

/** Digits as the reader writes them. */
export const localDigits = (value: string | number): string =>
  isPersian() ? String(value).replace(/\d/g, (digit) => "۰۱۲۳۴۵۶۷۸۹"[Number(digit)]!) : String(value);

/** A share of the whole, from 0 to 1, in percent. */
export const localPercent = (share: number): string =>
  localDigits(Math.floor(share * 100)) + (isPersian() ? "٪" : "%");

/** A number as the reader writes it, with its digits in groups. */
export function localNumber(value: number): string {
  // The browser's own way takes long to load, and the first post's counts are whole.
  if (!Number.isInteger(value)) return value.toLocaleString(isPersian() ? "fa-IR" : "en-US");
  return localDigits(String(value).replace(/\B(?=(\d{3})+$)/g, isPersian() ? "٬" : ","));
}

/** The same digits as the wire writes them, whether typed on a Persian or an Arabic keyboard. */
export const latinDigits = (value: string): string =>
  value.replace(/[۰-۹٠-٩]/g, (digit) => String(digit.charCodeAt(0) % 16));
