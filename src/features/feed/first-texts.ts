import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "Next post": "پست بعدی",
  "Previous post": "پست قبلی",
  "Follow other accounts and enjoy their posts here.":
    "حساب‌های دیگر را دنبال کنید و از دیدن پست‌هایشان لذت ببرید.",
  "You published a post on another device.": "پستی را در دستگاه دیگری منتشر کردید.",
};

export const text = texts(firstTexts);
