import { texts } from "~/core/translations";

export const text = texts({
  "Comment deleted": "نظر حذف شد",
  "Delete this comment?": "این نظر حذف شود؟",
  "Open profile": "باز کردن پروفایل",
  Reply: "پاسخ",
  "Write a comment…": "نظرتان را بنویسید…",
  "You can’t report a single comment, but you can report the person who wrote it.":
    "نظرها را نمی‌شود جداگانه گزارش کرد، ولی می‌توانید نویسنده را گزارش کنید.",
});
