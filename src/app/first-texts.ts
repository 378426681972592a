import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  Stories: "استوری‌ها",
};

export const text = texts(firstTexts);
