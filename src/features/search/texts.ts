import { texts } from "~/core/translations";

export const text = texts({
  "{posts} posts · {followers} followers": "{posts} پست · {followers} دنبال‌کننده",
  "Find posts, people and hashtags": "پست‌ها، آدم‌ها و هشتگ‌ها را پیدا کنید",
  Hashtags: "هشتگ‌ها",
  "Nothing was found.": "چیزی پیدا نشد.",
  Users: "کاربران",
});
