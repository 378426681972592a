import { texts } from "~/core/translations";

export const text = texts({
  "Now playing": "در حال پخش",
  "Post with this song": "ساخت پست با این آهنگ",
  Previous: "قبلی",
  Recent: "تازه‌ترین‌ها",
  "Top this week": "برترین‌های هفته",
});
