import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "Saved music": "آهنگ‌های ذخیره‌شده",
  "Saved posts": "پست‌های ذخیره‌شده",
  Stories: "استوری‌ها",
};

export const text = texts(firstTexts);
