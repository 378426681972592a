import { texts } from "~/core/translations";

export const text = texts({
  "Choose other files": "انتخاب فایل‌های دیگر",
  "Go on": "ادامه",
  "Preparing…": "در حال آماده‌سازی…",
  "It’s there": "هست",
  "Send again": "ارسال دوباره",
  Stop: "توقف",
  "Stop sending this post?": "ارسال این پست متوقف شود؟",
  "These files can’t be posted. Please choose others.":
    "این فایل‌ها را نمی‌شود پست کرد. فایل‌های دیگری انتخاب کنید.",
  "These files can’t be used for a story. Please choose others.":
    "این فایل‌ها را نمی‌شود استوری کرد. فایل‌های دیگری انتخاب کنید.",
  "Tavlo has closed several times while preparing your post.":
    "تاولو هنگام آماده‌سازی پستتان چند بار بسته شد.",
  "Tavlo has closed several times while preparing your story.":
    "تاولو هنگام آماده‌سازی استوری‌تان چند بار بسته شد.",
  "Uploading…": "در حال ارسال…",
  "You’re offline. Your post will be sent as soon as you’re connected again.":
    "اینترنت قطع است. پستتان به‌محض وصل شدن ارسال می‌شود.",
  "You’re offline. Your story will be sent as soon as you’re connected again.":
    "اینترنت قطع است. استوری‌تان به‌محض وصل شدن ارسال می‌شود.",
  "Your post may be on your profile already. Please check.":
    "شاید پستتان همین حالا در پروفایلتان باشد. لطفاً نگاه کنید.",
  "Your post couldn’t be sent.": "پستتان ارسال نشد.",
  "Your story may be there already. Please check.":
    "شاید استوری‌تان همین حالا منتشر شده باشد. لطفاً نگاه کنید.",
  "Your story couldn’t be sent.": "استوری‌تان ارسال نشد.",
});
