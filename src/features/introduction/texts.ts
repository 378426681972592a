import { texts } from "~/core/translations";

export const text = texts({
  "Enjoy posts set to your favorite music": "از تماشای پست‌هایی با آهنگ محبوبتان لذت ببرید",
  "Find and follow Tavlo’s top users": "کاربران برتر تاولو را پیدا و دنبال کنید",
  "Find posts that look like your favorite photo": "پست‌های شبیه عکس محبوبتان را پیدا کنید",
  "Make something beautiful out of your favorite pictures": "با عکس‌های محبوبتان قالب‌های جذاب بسازید",
  "Music recognition": "شناسایی آهنگ",
  "Post search": "جستجوی پست",
  "Search for a topic you love and see the posts about it":
    "موضوع محبوبتان را جستجو کنید و پست‌هایش را ببینید",
  "See the top and trending posts from all over social media":
    "بهترین و داغ‌ترین پست‌های شبکه‌های اجتماعی را ببینید",
  Templates: "قالب‌های آماده",
  "Top users": "کاربران برتر",
  Trending: "داغ‌ترین‌ها",
});
