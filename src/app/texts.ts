import { texts } from "~/core/translations";
import { firstTexts } from "./first-texts";

export const text = texts({
  ...firstTexts,
  "Hear at once when somebody likes, follows or answers you, also while Tavlo is closed.":
    "همین که کسی پست شما را بپسندد، شما را دنبال کند یا پاسخی بدهد باخبر می‌شوید، حتی وقتی تاولو بسته است.",
  "Not now": "الان نه",
  "Turn on": "روشن شود",
  "Turn on notifications?": "اعلان‌ها روشن شود؟",
});
