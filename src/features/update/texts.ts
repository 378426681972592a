import { texts } from "~/core/translations";

export const text = texts({
  "A new version of Tavlo": "نسخهٔ تازهٔ تاولو",
  "Remind me later": "بعداً",
  Update: "به‌روزرسانی",
});
