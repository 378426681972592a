import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "A new post was published with this account on another device.":
    "با این حساب در دستگاه دیگری پست تازه‌ای منتشر شد.",
  "Follow other accounts and enjoy their posts here.":
    "حساب‌های دیگر را دنبال کنید و از دیدن پست‌هایشان لذت ببرید.",
};

export const text = texts(firstTexts);
