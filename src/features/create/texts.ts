import { texts } from "~/core/translations";

export const text = texts({
  "A post can have up to 30 hashtags.": "هر پست حداکثر ۳۰ هشتگ می‌گیرد.",
  "A post holds up to {count} photos and videos.": "هر پست تا {count} عکس و ویدیو جا دارد.",
  "Add from device": "افزودن از گوشی",
  Camera: "دوربین",
  "Chosen for the post": "انتخاب‌شده برای پست",
  Continue: "ادامه",
  "Continue your draft?": "پیش‌نویستان را ادامه می‌دهید؟",
  "Describe your post…": "دربارهٔ پستتان بنویسید…",
  Done: "تمام",
  Edit: "ویرایش",
  "GIFs can’t be posted.": "گیف را نمی‌شود پست کرد.",
  Hashtag: "هشتگ",
  Mention: "نام بردن",
  "MKV videos can’t be posted.": "ویدیوی MKV را نمی‌شود پست کرد.",
  "New post": "پست تازه",
  "Only your followers see it.": "فقط دنبال‌کننده‌هایتان آن را می‌بینند.",
  "Private post": "پست خصوصی",
  Publish: "انتشار",
  Remove: "حذف",
  "Start over": "شروع از نو",
  "Tap what you want to post.": "روی هر چه می‌خواهید پست کنید بزنید.",
  "This video is too large. Choose one in Full HD or smaller.":
    "ابعاد این ویدیو خیلی بزرگ است. ویدیویی با کیفیت Full HD یا پایین‌تر انتخاب کنید.",
  "Turn off commenting": "بستن نظرها",
  "Turn off reposting": "بستن بازنشر",
  "Turn off saving to gallery": "بستن ذخیره در گالری",
  "You can mention up to 30 people.": "حداکثر از ۳۰ نفر می‌توانید نام ببرید.",
  "Your caption can’t be any longer.": "کپشن از این بلندتر نمی‌شود.",
  "Your last post is still being published. Please wait a moment.":
    "پست قبلی‌تان هنوز در حال انتشار است. کمی صبر کنید.",
});
