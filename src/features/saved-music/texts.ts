import { texts } from "~/core/translations";

export const text = texts({
  "Songs that you save will appear here. Only you can see them.":
    "آهنگ‌هایی که ذخیره کنید اینجا می‌آیند. فقط شما آن‌ها را می‌بینید.",
});
