import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "1 comment": "۱ نظر",
  "1 like": "۱ پسند",
  "1 repost": "۱ بازنشر",
  "{count} comments": "{count} نظر",
  "{count} likes": "{count} پسند",
  "{count} reposts": "{count} بازنشر",
  "A comment was deleted on another device": "نظری در دستگاه دیگری حذف شد",
  "Commented with this account on another device": "با همین حساب در دستگاه دیگری نظر داده شد",
  "Liked with this account on another device": "با همین حساب در دستگاه دیگری پسندیده شد",
  Pause: "مکث",
  Play: "پخش",
  "Post insights": "آمار پست",
  "Post saved": "پست ذخیره شد",
  Products: "محصولات",
  "Repost this?": "این پست بازنشر شود؟",
  "Reposting shows what you find interesting to the people who follow you.":
    "با بازنشر، آنچه را جالب می‌دانید به دنبال‌کننده‌هایتان نشان می‌دهید.",
  "Something went wrong.": "مشکلی پیش آمد.",
  "Tap the screen to load the video again.": "برای بارگذاری دوبارهٔ ویدیو روی صفحه بزنید.",
  "The like was taken back on another device": "پسند در دستگاه دیگری پس گرفته شد",
  "You have reported this post or blocked its page.": "این پست را گزارش داده‌اید یا صفحهٔ آن را مسدود کرده‌اید.",
};

export const text = texts(firstTexts);
