import { texts } from "~/core/translations";

export const text = texts({
  "Posts that you save will appear here. Only you can see them.":
    "پست‌هایی که ذخیره کنید اینجا می‌آیند. فقط شما آن‌ها را می‌بینید.",
});
