import { texts } from "~/core/translations";

export const text = texts({
  "Find a sound": "جستجوی آهنگ",
  "No sound was found.": "آهنگی پیدا نشد.",
  Sounds: "آهنگ‌ها",
  "Use this sound": "استفاده از این آهنگ",
});
