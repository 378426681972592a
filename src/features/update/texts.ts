import { texts } from "~/core/translations";

export const text = texts({
  "Remind me later": "بعداً یادآوری کن",
  "Tavlo Update": "به‌روزرسانی تاولو",
  Update: "به‌روزرسانی",
});
