import type english from "./languages/i18n_en.json";
import { Notifier } from "./notifier";

export type Language = "en" | "fa";
export const supportedLocales: readonly Language[] = ["en", "fa"];

/** What users read, by its English key. Both tables hold every key: the compiler sees to it. */
export type TextKey = keyof typeof english;
type Table = Readonly<Record<TextKey, string>>;

const tables: Record<Language, () => Promise<{ default: Table }>> = {
  en: () => import("./languages/i18n_en.json"),
  fa: () => import("./languages/i18n_fa.json"),
};

let table: Table | null = null;

/** The language on show; null until the first table is there. */
export const language = new Notifier<Language | null>(null);

/** The text for a key in the user's language. */
export const text = (key: TextKey): string => table?.[key] ?? `** ${key} not found`;

/** The same for a name that comes from outside: without a text of ours it shows as it came. */
export const nameText = (name: string): string => (table as Record<string, string> | null)?.[name] ?? name;

export const isPersian = (): boolean => language.value === "fa";

/** Has a table on its way before it is asked for. */
export const preloadLanguage = (next: Language): void => void tables[next]().catch(() => {});

/** Keeps the old language when the table can't be loaded. */
export async function loadLanguage(next: Language): Promise<void> {
  table = (await tables[next]()).default;
  language.set(next);
}

/** Digits as the reader writes them. */
export const localDigits = (value: string | number): string =>
  isPersian() ? String(value).replace(/\d/g, (digit) => "۰۱۲۳۴۵۶۷۸۹"[Number(digit)]!) : String(value);

/** The same digits as the wire writes them, whether typed on a Persian or an Arabic keyboard. */
export const latinDigits = (value: string): string =>
  value.replace(/[۰-۹٠-٩]/g, (digit) => String(digit.charCodeAt(0) % 16));
