import { texts } from "~/core/translations";
import { firstTexts } from "./first-texts";

export const text = texts({
  ...firstTexts,
  "{count} of your files can’t be used.": "{count} فایل شما پشتیبانی نمی‌شود.",
  Accounts: "حساب‌ها",
  "Active account": "حساب فعال",
  "Add a Tavlo account": "افزودن حساب تاولو",
  "New post": "پست تازه",
  Reposted: "بازنشر شد",
  "This file isn’t supported.": "این فایل پشتیبانی نمی‌شود.",
  "Update the app to open this.": "برای باز کردن این بخش، برنامه را به‌روز کنید.",
  "Where would you like to share it?": "کجا به اشتراک بگذاریم؟",
  "You can have more than one account. Tap this button twice to add one.":
    "می‌توانید بیش از یک حساب داشته باشید. برای افزودن حساب، دو بار روی این دکمه بزنید.",
  "You can have up to 2 accounts.": "حداکثر ۲ حساب می‌توانید داشته باشید.",
});
