import { language } from "~/core/translations";
import { type Infer, list, record, text } from "./record";

const Translation = record({ lang: text, value: text }, 25);

/** A name with its translations. */
export const TranslatedName = record({ name: text, translations: list(Translation) }, 24);
export type TranslatedName = Infer<typeof TranslatedName>;

/** The name in the user's language, or in the first that it has. */
export function nameOf(name: TranslatedName | null): string {
  const translations = name?.translations ?? [];
  const own = translations.find(({ lang }) => lang === language.value) ?? translations[0];
  return own?.value ?? name?.name ?? "";
}
