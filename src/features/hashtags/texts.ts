import { texts } from "~/core/translations";

export const text = texts({
  Recent: "تازه‌ترین‌ها",
  "Top this week": "برترین‌های هفته",
});
