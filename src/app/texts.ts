import { texts } from "~/core/translations";

export const text = texts({
  "Find out when someone likes your post, comments or follows you, even when Tavlo is closed.":
    "وقتی کسی پستتان را بپسندد، نظر بدهد یا دنبالتان کند باخبر می‌شوید، حتی اگر تاولو بسته باشد.",
  "Not now": "الان نه",
  "Turn on": "روشن کردن",
  "Turn on notifications?": "اعلان‌ها روشن شود؟",
});
