import { texts } from "~/core/translations";

export const text = texts({
  "Clear history": "پاک کردن تاریخچه",
  "Clear the history of this chat?": "تاریخچهٔ این گفتگو پاک شود؟",
  Copy: "کپی",
  "Message…": "پیام…",
  "Newest messages": "تازه‌ترین پیام‌ها",
  "No messages yet": "هنوز پیامی نیست",
  "Not sent": "ارسال نشد",
  "Options for this message": "گزینه‌های این پیام",
  "Open the story": "باز کردن استوری",
  "Reply to a story": "پاسخ به استوری",
  Seen: "دیده شد",
  "Sending…": "در حال ارسال…",
  Sent: "ارسال شد",
  "The messages disappear on your side only.": "پیام‌ها فقط برای شما پاک می‌شوند.",
  "This account is private. Follow it to send messages.":
    "این حساب خصوصی است. برای فرستادن پیام، آن را دنبال کنید.",
  "This kind of message isn’t supported.": "این نوع پیام پشتیبانی نمی‌شود.",
  Today: "امروز",
});
