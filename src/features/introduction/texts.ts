import { texts } from "~/core/translations";

export const text = texts({
  "Find and follow Tavlo’s top users": "کاربران برتر تاولو را پیدا و دنبال کنید",
  "Find posts that look like your favorite photo": "پست‌های شبیه عکس محبوبتان را پیدا کنید",
  "Music recognition": "شناسایی آهنگ",
  "Play a song and see the posts that use it": "آهنگی را پخش کنید و پست‌هایش را ببینید",
  "Post search": "جستجوی پست",
  "Search for a topic you love and see the posts about it":
    "موضوع محبوبتان را جستجو کنید و پست‌هایش را ببینید",
  "See the top and trending posts from all over social media":
    "بهترین و داغ‌ترین پست‌های شبکه‌های اجتماعی را ببینید",
  Start: "شروع",
  Templates: "قالب‌های آماده",
  "Top users": "کاربران برتر",
  Trending: "داغ‌ترین‌ها",
  "Turn your favorite photos into a video": "از عکس‌های محبوبتان ویدیو بسازید",
});
