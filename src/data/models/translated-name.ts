import { type Infer, list, record, text } from "../record";

export const Translation = record({ lang: text, value: text }, 25);

/** A name with its translations. */
export const TopicI18n = record(
  { name: text, translations: list(Translation, { onBadElement: "keep" }) },
  24,
);
export type TopicI18n = Infer<typeof TopicI18n>;
