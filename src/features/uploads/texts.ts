import { texts } from "~/core/translations";

export const text = texts({
  "Choose other files": "انتخاب فایل‌های دیگر",
  Continue: "ادامه",
  Discard: "حذف",
  "Preparing…": "در حال آماده‌سازی…",
  "It’s there": "هست",
  "Send again": "ارسال دوباره",
  Stop: "توقف",
  "Stop publishing this post?": "انتشار این پست متوقف شود؟",
  "These files can’t be posted. Please choose others.":
    "این فایل‌ها را نمی‌شود پست کرد. فایل‌های دیگری انتخاب کنید.",
  "These files can’t be used for a story. Please choose others.":
    "این فایل‌ها را نمی‌شود استوری کرد. فایل‌های دیگری انتخاب کنید.",
  "Uploading…": "در حال انتشار…",
  "Your post couldn’t be published.": "پستتان منتشر نشد.",
  "Your story couldn’t be published.": "استوری‌تان منتشر نشد.",
  "You’re offline. Your post will be published as soon as you’re connected again.":
    "اینترنت قطع است. پستتان به‌محض وصل شدن منتشر می‌شود.",
  "You’re offline. Your story will be published as soon as you’re connected again.":
    "اینترنت قطع است. استوری‌تان به‌محض وصل شدن منتشر می‌شود.",
  "Tavlo has closed several times while preparing your post.":
    "تاولو هنگام آماده‌سازی پستتان چند بار بسته شد.",
  "Tavlo has closed several times while preparing your story.":
    "تاولو هنگام آماده‌سازی استوری‌تان چند بار بسته شد.",
  "Tavlo has a new version. Your post will be published once you’ve updated it.":
    "نسخهٔ تازه‌ای از تاولو آمده است. پستتان پس از به‌روزرسانی منتشر می‌شود.",
  "Tavlo has a new version. Your story will be published once you’ve updated it.":
    "نسخهٔ تازه‌ای از تاولو آمده است. استوری‌تان پس از به‌روزرسانی منتشر می‌شود.",
  "The post you discarded may be on your profile all the same. Please check.":
    "شاید پستی که حذف کردید با این حال در پروفایلتان باشد. لطفاً نگاه کنید.",
  "The story you discarded may be there all the same. Please check.":
    "شاید استوری‌ای که حذف کردید با این حال منتشر شده باشد. لطفاً نگاه کنید.",
  "Your post may be on your profile already. Please check.":
    "شاید پستتان همین حالا در پروفایلتان باشد. لطفاً نگاه کنید.",
  "Your post hasn’t been published yet. Discard it?": "پستتان هنوز منتشر نشده است. حذف شود؟",
  "Your story hasn’t been published yet. Discard it?": "استوری‌تان هنوز منتشر نشده است. حذف شود؟",
  "Your story may be there already. Please check.":
    "شاید استوری‌تان همین حالا منتشر شده باشد. لطفاً نگاه کنید.",
});
