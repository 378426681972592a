import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "{price} R": "{price} ریال",
  "Failed to load image": "عکس بارگذاری نشد",
  "Press Back once more to leave.": "برای خروج یک بار دیگر بازگشت را بزنید.",
  "Pull down to refresh": "برای تازه‌سازی پایین بکشید",
  Refresh: "تازه‌سازی",
  "Refreshing…": "در حال تازه‌سازی…",
  "Release to refresh": "رها کنید تا تازه شود",
  "Show less": "نمایش کمتر",
  "Show the original post": "نمایش پست اصلی",
  Sound: "صدا",
  "Turn the sound on and off": "روشن و خاموش کردن صدا",
  "Up to date": "تازه شد",
};

export const text = texts(firstTexts);
