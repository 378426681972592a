import { texts } from "~/core/translations";

export const text = texts({
  "Add music": "افزودن آهنگ",
  "Allow camera and microphone to take photos and videos. You may have to do so in your browser’s settings for this page.":
    "برای گرفتن عکس و ویدیو، اجازهٔ دوربین و میکروفون را بدهید. شاید لازم باشد این کار را در تنظیمات مرورگر برای همین صفحه انجام دهید.",
  "Choose a song. It plays while you record and stays in your video.":
    "آهنگ دلخواهتان را انتخاب کنید تا هنگام ضبط پخش شود و روی ویدیو بماند.",
  "Change the colors, put something on your face, or be somewhere else.":
    "رنگ‌ها را عوض کنید، چیزی روی صورتتان بگذارید یا پس‌زمینه را تغییر دهید.",
  "Choose a background": "انتخاب پس‌زمینه",
  "Color of the effect": "رنگ افکت",
  Colors: "رنگ‌ها",
  Continue: "ادامه",
  Effects: "افکت‌ها",
  "End the video": "پایان ویدیو",
  Filters: "فیلترها",
  "Filters and effects": "فیلترها و افکت‌ها",
  "Flash: automatic": "فلاش: خودکار",
  "Flash: off": "فلاش: خاموش",
  "Flash: on": "فلاش: روشن",
  "Focus here": "فوکوس در اینجا",
  "No effect": "بدون افکت",
  "Paused: a call or another app is using the microphone.":
    "ضبط متوقف شد: یک تماس یا برنامهٔ دیگر از میکروفون استفاده می‌کند.",
  Photo: "عکس",
  "Photo or video": "عکس یا ویدیو",
  "Record a video": "ضبط ویدیو",
  "Record with music": "ضبط با آهنگ",
  "Remove music": "حذف آهنگ",
  "Reset zoom": "بازنشانی زوم",
  Retake: "عکس دوباره",
  "Self-timer: off": "تایمر: خاموش",
  "Self-timer: {seconds} seconds": "تایمر: {seconds} ثانیه",
  "Start over": "شروع از نو",
  "Switch camera": "تعویض دوربین",
  "Take a photo": "گرفتن عکس",
  "Tavlo can’t use the camera": "تاولو به دوربین دسترسی ندارد",
  "Tap for a photo, hold for a video": "برای عکس ضربه بزنید، برای ویدیو نگه دارید",
  "The camera can’t be opened. Perhaps another app is using it.":
    "دوربین باز نمی‌شود. شاید برنامهٔ دیگری در حال استفاده از آن است.",
  "The effect couldn’t be loaded. Please try again.": "افکت بارگذاری نشد. دوباره تلاش کنید.",
  "The microphone is still in use. Try again, or end your video here.":
    "میکروفون هنوز در حال استفاده است. دوباره تلاش کنید یا ویدیو را همین‌جا تمام کنید.",
  "The photo couldn’t be taken. Please try again.": "عکس گرفته نشد. دوباره تلاش کنید.",
  "The video couldn’t be recorded. Please try again.": "ویدیو ضبط نشد. دوباره تلاش کنید.",
  "Throw this video away and record again?": "این ویدیو حذف و از نو ضبط شود؟",
  Trim: "کوتاه کردن",
  "Use photo": "استفاده از عکس",
  Video: "ویدیو",
  "Videos must be at least a second long.": "ویدیو باید دست‌کم یک ثانیه باشد.",
  "Your device doesn’t support this feature.": "دستگاه شما از این قابلیت پشتیبانی نمی‌کند.",
  "Your video will have no sound: Tavlo can’t use the microphone.":
    "ویدیو بدون صدا ضبط می‌شود، چون تاولو به میکروفون دسترسی ندارد.",
});
