import { texts } from "~/core/translations";

export const text = texts({
  "Delete this chat?": "این گفتگو حذف شود؟",
  "It will be deleted for {name}, too.": "برای {name} هم حذف می‌شود.",
  "New chat": "گفتگوی تازه",
  "Not sent": "ارسال نشد",
  "No users found.": "کاربری پیدا نشد.",
  "People you can write to will appear here.": "کسانی که می‌توانید به آن‌ها پیام بدهید اینجا دیده می‌شوند.",
  Photo: "عکس",
  Seen: "دیده شد",
  Sending: "در حال ارسال",
  "Send to": "ارسال به",
  Sent: "ارسال شد",
  "This chat isn’t supported.": "این گفتگو پشتیبانی نمی‌شود.",
  "This message can’t be read.": "این پیام خوانده نمی‌شود.",
  "Update the app to open it.": "برای باز کردن آن، برنامه را به‌روز کنید.",
  "Update the app to see this message.": "برای دیدن این پیام، برنامه را به‌روز کنید.",
  Video: "ویدیو",
  "Voice message": "پیام صوتی",
  "You deleted this message.": "این پیام را حذف کردید.",
  "Your chats will appear here.": "گفتگوهایتان اینجا دیده می‌شوند.",
});
