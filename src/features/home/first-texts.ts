import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "New activity": "فعالیت تازه",
  Profile: "پروفایل",
  Shortcuts: "میان‌برها",
  "Log in to see this page.": "برای دیدن این بخش وارد شوید.",
};

export const text = texts(firstTexts);
