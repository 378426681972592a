import { texts } from "~/core/translations";

export const text = texts({
  "{count} posts": "{count} پست",
  Recent: "تازه‌ترین‌ها",
  "Top Week": "برترین‌های هفته",
});
