import { texts } from "~/core/translations";

export const text = texts({
  "Hear at once when somebody likes, follows or answers you, also while Tavlo is closed.":
    "همین که کسی پست شما را بپسندد، شما را دنبال کند یا پاسخی بدهد باخبر می‌شوید، حتی وقتی تاولو بسته است.",
  "Not now": "الان نه",
  "Saved music": "آهنگ‌های ذخیره‌شده",
  "Saved posts": "پست‌های ذخیره‌شده",
  Stories: "استوری‌ها",
  "Turn on": "روشن شود",
  "Turn on notifications?": "اعلان‌ها روشن شود؟",
});
