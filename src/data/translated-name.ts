import { type Infer, list, record, text } from "./record";

export const Translation = record({ lang: text, value: text }, 25);

/** A name with its translations. */
export const TranslatedName = record({ name: text, translations: list(Translation) }, 24);
export type TranslatedName = Infer<typeof TranslatedName>;
