import { texts } from "~/core/translations";

export const text = texts({
  "Delete story": "حذف استوری",
  "Delete this story?": "این استوری حذف شود؟",
  "Hide stories": "پنهان کردن استوری‌ها",
  "Message sent": "پیام ارسال شد",
  "Message…": "پیام…",
  New: "تازه",
  "Next story": "استوری بعدی",
  "Nobody has seen this story yet.": "هنوز کسی این استوری را ندیده است.",
  "Previous story": "استوری قبلی",
  "Remove follower": "حذف دنبال‌کننده",
  Reply: "پاسخ",
  Seen: "دیده‌شده",
  "Show stories": "نمایش استوری‌ها",
  Stories: "استوری‌ها",
  "Story {number} of {count}": "استوری {number} از {count}",
  "This story couldn’t be loaded.": "این استوری بارگذاری نشد.",
  "This user no longer follows you.": "این کاربر دیگر شما را دنبال نمی‌کند.",
  "View profile": "دیدن پروفایل",
  "Who saw it": "چه کسانی دیده‌اند",
  "You’re offline. The story will play as soon as you’re connected again.":
    "اینترنت قطع است. استوری به‌محض وصل شدن پخش می‌شود.",
  "You’re offline. Your message will be sent as soon as you’re connected again.":
    "اینترنت قطع است. پیامتان به‌محض وصل شدن ارسال می‌شود.",
  "Your message couldn’t be sent. You’ll find it in your chat.":
    "پیامتان ارسال نشد. آن را در گفتگو پیدا می‌کنید.",
});
