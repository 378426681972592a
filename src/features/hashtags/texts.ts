import { texts } from "~/core/translations";

export const text = texts({
  Recent: "تازه‌ترین‌ها",
  "Top Week": "برترین‌های هفته",
});
