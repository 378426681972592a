import { texts } from "~/core/translations";

/** What the start of the app already shows. */
export const firstTexts = {
  "Back in the album": "قبلی در آلبوم",
  "Next in the album": "بعدی در آلبوم",
  "1 comment": "۱ نظر",
  "1 like": "۱ پسند",
  "1 repost": "۱ بازنشر",
  "{count} comments": "{count} نظر",
  "{count} likes": "{count} پسند",
  "{count} reposts": "{count} بازنشر",
  "{price} rials": "{price} ریال",
  "Post insights": "آمار پست",
  "Post saved": "پست ذخیره شد",
  Products: "محصولات",
  "Repost this?": "این پست بازنشر شود؟",
  "Something went wrong.": "مشکلی پیش آمد.",
  "Tap the screen to load the video again.": "برای بارگذاری دوبارهٔ ویدیو روی صفحه بزنید.",
  "You commented on another device.": "در دستگاه دیگری نظر دادید.",
  "You deleted a comment on another device.": "نظری را در دستگاه دیگری حذف کردید.",
  "You liked this post on another device.": "این پست را در دستگاه دیگری پسندیدید.",
  "You reported this post or blocked the person who shared it.":
    "این پست را گزارش داده‌اید یا صاحبش را مسدود کرده‌اید.",
  "You unliked this post on another device.": "پسندتان را در دستگاه دیگری پس گرفتید.",
  "Your followers will see it, too.": "دنبال‌کننده‌هایتان هم آن را می‌بینند.",
};

export const text = texts(firstTexts);
