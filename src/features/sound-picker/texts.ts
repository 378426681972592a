import { texts } from "~/core/translations";

export const text = texts({
  "Find a song": "جستجوی آهنگ",
  Music: "آهنگ‌ها",
  "No songs found.": "آهنگی پیدا نشد.",
  Trim: "کوتاه کردن",
  "Use this song": "استفاده از این آهنگ",
});
