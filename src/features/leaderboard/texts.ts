import { texts } from "~/core/translations";

export const text = texts({
  "{points} points": "{points} امتیاز",
  "All time": "همهٔ زمان‌ها",
  "Number {place}": "نفر {place}",
  "Scores of": "امتیازهای",
  "This week": "این هفته",
});
