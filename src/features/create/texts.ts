import { texts } from "~/core/translations";

export const text = texts({
  "A post holds up to {count} pictures and videos.": "هر پست تا {count} عکس و ویدیو جا دارد.",
  "Add from device": "افزودن از گوشی",
  Camera: "دوربین",
  "Chosen for the post": "انتخاب‌شده برای پست",
  Done: "انجام شد",
  Edit: "ویرایش",
  "Moving pictures can’t be posted.": "عکس متحرک را نمی‌شود پست کرد.",
  "New post": "پست تازه",
  Pause: "مکث",
  Play: "پخش",
  Remove: "حذف",
  "Tap what you want to post.": "روی هر چه می‌خواهید پست کنید بزنید.",
  "This file can’t be read.": "این فایل خوانده نمی‌شود.",
  "This video is too large: at most {pixels} pixels.": "این ویدیو خیلی بزرگ است؛ حداکثر {pixels} پیکسل.",
  Tools: "ابزارها",
  Undo: "برگرداندن",
  "Videos of this kind can’t be posted.": "این نوع ویدیو را نمی‌شود پست کرد.",
});
