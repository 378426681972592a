import { texts } from "~/core/translations";

export const text = texts({
  "Comment deleted": "نظر حذف شد",
  "Comments can’t be reported on their own. You can report the page that wrote it.":
    "نظرها را نمی‌شود جداگانه گزارش کرد. می‌توانید صفحهٔ نویسندهٔ آن را گزارش کنید.",
  "Delete this comment?": "این نظر حذف شود؟",
  Keyboard: "صفحه‌کلید",
  "Not sent": "ارسال نشد",
  "Open page": "باز کردن صفحه",
  Reply: "پاسخ",
  "Sending…": "در حال ارسال…",
  "Waiting for the connection…": "در انتظار اتصال…",
  "Write a comment…": "نظرتان را بنویسید…",
});
