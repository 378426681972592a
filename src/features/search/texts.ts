import { texts } from "~/core/translations";

export const text = texts({
  "Choose a photo": "انتخاب عکس",
  "Find posts that look like a photo of yours.": "پست‌هایی شبیه عکس خودتان پیدا کنید.",
  "Find posts, people and hashtags": "پست‌ها، کاربران و هشتگ‌ها را پیدا کنید",
  Hashtags: "هشتگ‌ها",
  "Hold the button for at least 5 seconds while the music plays.":
    "وقتی آهنگ پخش می‌شود، دکمه را دست‌کم ۵ ثانیه نگه دارید.",
  "Listen to the music": "گوش دادن به آهنگ",
  "Listening to the music…": "در حال گوش دادن به آهنگ…",
  People: "کاربران",
  Photo: "عکس",
  "Slide to cancel": "برای لغو بکشید",
  "Take a photo": "گرفتن عکس",
  "Type the name of a song, or hold the microphone while it plays.":
    "نام آهنگ را بنویسید، یا وقتی پخش می‌شود میکروفون را نگه دارید.",
  "We don’t know this song. Move closer to the music and try again.":
    "این آهنگ را نشناختیم. نزدیک‌تر به صدا دوباره امتحان کنید.",
  "Your photo": "عکس شما",
});
