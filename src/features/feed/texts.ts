import { texts } from "~/core/translations";
import { firstTexts } from "./first-texts";

export const text = texts({
  ...firstTexts,
  "Go back to Tavlo": "بازگشت به تاولو",
  "Likes on reposts": "پسندهای بازنشرها",
  "Likes on this post": "پسندهای پست اصلی",
  Reposts: "بازنشرها",
  "Sorry, this post isn’t available.": "متأسفیم، این پست در دسترس نیست.",
  "Suggested for you": "پیشنهاد برای شما",
  "The link may be broken, or the post may have been removed.": "شاید لینک خراب باشد یا پست حذف شده باشد.",
});
