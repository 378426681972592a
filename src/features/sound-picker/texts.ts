import { texts } from "~/core/translations";

export const text = texts({
  "Find a sound": "جستجوی آهنگ",
  "No sound was found.": "آهنگی پیدا نشد.",
  Sounds: "آهنگ‌ها",
  "The sound couldn’t be downloaded. Please try again.": "آهنگ دانلود نشد. دوباره تلاش کنید.",
  "Use this sound": "استفاده از این آهنگ",
});
