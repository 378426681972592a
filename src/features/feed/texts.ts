import { texts } from "~/core/translations";

export const text = texts({
  "A new post was published with this account on another device.":
    "با این حساب در دستگاه دیگری پست تازه‌ای منتشر شد.",
  "Follow other accounts and enjoy their posts here.":
    "حساب‌های دیگر را دنبال کنید و از دیدن پست‌هایشان لذت ببرید.",
  "Go back to Tavlo": "بازگشت به تاولو",
  "Likes of reposts": "پسندهای بازنشرها",
  "Likes of the post": "پسندهای پست اصلی",
  "Sorry, this post isn’t available.": "متأسفیم، این پست در دسترس نیست.",
  "Suggested for you": "پیشنهاد برای شما",
  "The link may be broken, or the post may have been removed.": "شاید لینک خراب باشد یا پست حذف شده باشد.",
});
