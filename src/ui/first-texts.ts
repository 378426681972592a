import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "Press Back once more to leave.": "برای خروج یک بار دیگر بازگشت را بزنید.",
  "Pull down to refresh": "برای تازه‌سازی پایین بکشید",
  Refresh: "تازه‌سازی",
  "Refreshing…": "در حال تازه‌سازی…",
  "Release to refresh": "رها کنید تا تازه شود",
  "Show less": "نمایش کمتر",
  "Show original post": "نمایش پست اصلی",
  "The photo couldn’t be loaded": "عکس بارگذاری نشد",
  Sound: "صدا",
  "Turn the sound on and off": "روشن و خاموش کردن صدا",
  "Up to date": "تازه شد",
};

export const text = texts(firstTexts);
