import { texts } from "~/core/translations";

export const text = texts({
  "A video lasts at least a second.": "ویدیو باید دست‌کم یک ثانیه باشد.",
  "Add sound": "افزودن آهنگ",
  "Allow camera and microphone to take photos and videos. You may have to do so in your browser’s settings for this page.":
    "برای گرفتن عکس و ویدیو، اجازهٔ دوربین و میکروفون را بدهید. شاید لازم باشد این کار را در تنظیمات مرورگر برای همین صفحه انجام دهید.",
  "Back to the whole picture": "بازگشت به تصویر کامل",
  "Choose one that you like: it plays along and is heard in your video.":
    "آهنگ دلخواهتان را انتخاب کنید تا هنگام ضبط پخش شود و روی ویدیو بماند.",
  "End the video": "پایان ویدیو",
  Filters: "فیلترها",
  "Flash: automatic": "فلاش: خودکار",
  "Flash: off": "فلاش: خاموش",
  "Flash: on": "فلاش: روشن",
  "Go on": "ادامه",
  "Other camera": "دوربین دیگر",
  Pause: "مکث",
  "Paused: a call or another app is using the microphone.":
    "ضبط متوقف شد: یک تماس یا برنامهٔ دیگر از میکروفون استفاده می‌کند.",
  Photo: "عکس",
  "Record to a sound": "ضبط با آهنگ",
  "Record a video": "ضبط ویدیو",
  Retake: "دوباره بگیر",
  "Self-timer: off": "تایمر: خاموش",
  "Self-timer: {seconds} seconds": "تایمر: {seconds} ثانیه",
  "Sharpen here": "واضح کردن اینجا",
  "Take a photo": "گرفتن عکس",
  "Tap for a photo, hold for a video": "برای عکس بزنید، برای ویدیو نگه دارید",
  "Tavlo may not use the camera": "تاولو به دوربین دسترسی ندارد",
  "The camera can’t be opened. Perhaps another app is using it.":
    "دوربین باز نمی‌شود. شاید برنامهٔ دیگری در حال استفاده از آن است.",
  "The microphone is still in use. Try again, or end your video here.":
    "میکروفون هنوز در حال استفاده است. دوباره تلاش کنید یا ویدیو را همین‌جا تمام کنید.",
  "The photo couldn’t be taken. Please try again.": "عکس گرفته نشد. دوباره تلاش کنید.",
  "The video couldn’t be recorded. Please try again.": "ویدیو ضبط نشد. دوباره تلاش کنید.",
  "Use photo": "همین خوب است",
  Video: "ویدیو",
  "What to take": "عکس یا ویدیو",
  "Without sound": "بدون آهنگ",
  "Your video has no sound: the app may not use the microphone.":
    "ویدیو صدا ندارد، چون برنامه به میکروفون دسترسی ندارد.",
});
