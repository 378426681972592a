import { texts } from "~/core/translations";

export const text = texts({
  Account: "حساب",
  "Blocked users": "کاربران مسدودشده",
  "Everyone can then see your posts, and repost and save them.":
    "از آن پس همه می‌توانند پست‌هایتان را ببینند، بازنشر و ذخیره کنند.",
  Follows: "دنبال کردن",
  "I’m on Tavlo as @{name}.": "من در تاولو با نام @{name} هستم.",
  "Install the app to follow my photos and videos.": "برنامه را نصب کن و عکس‌ها و ویدیوهایم را دنبال کن.",
  "Invitation code": "کد دعوت",
  "Invite friends": "دعوت از دوستان",
  "Log out": "خروج از حساب",
  Notifications: "اعلان‌ها",
  "Notifications are off on this phone.": "اعلان‌ها در این گوشی خاموش‌اند.",
  Off: "خاموش",
  On: "روشن",
  "Only followers whom you have accepted then see what you share.":
    "از آن پس فقط دنبال‌کننده‌هایی که پذیرفته‌اید پست‌ها و استوری‌هایتان را می‌بینند.",
  "Page and all posts": "صفحه و همهٔ پست‌ها",
  "Page only": "فقط صفحه",
  Privacy: "حریم خصوصی",
  "Private account": "حساب خصوصی",
  "Story archive": "آرشیو استوری‌ها",
  "Switch to a private account?": "حسابتان خصوصی شود؟",
  "Switch to a public account?": "حسابتان عمومی شود؟",
  Theme: "پوسته",
  "Turn on": "روشن کردن",
  "When the app is closed": "وقتی برنامه بسته است",
  "When the app is open": "وقتی برنامه باز است",
  "While it is private, only followers whom you have accepted see all that, and only they can send you messages.":
    "وقتی خصوصی است، فقط دنبال‌کننده‌هایی که پذیرفته‌اید این‌ها را می‌بینند و فقط آن‌ها می‌توانند به شما پیام بدهند.",
  "While your account is public, everyone can see your posts, your stories, and whom you follow and who follows you. Everyone can send you messages.":
    "وقتی حسابتان عمومی است، همه می‌توانند پست‌ها، استوری‌ها و فهرست دنبال‌کننده‌ها و دنبال‌شونده‌هایتان را ببینند و به شما پیام بدهند.",
  "You haven’t blocked anybody.": "کسی را مسدود نکرده‌اید.",
  "You made your account private less than a week ago. Try again when a week has passed.":
    "کمتر از یک هفته پیش حسابتان را خصوصی کرده‌اید. وقتی یک هفته گذشت، دوباره تلاش کنید.",
  "You made your account public less than a week ago. Try again when a week has passed.":
    "کمتر از یک هفته پیش حسابتان را عمومی کرده‌اید. وقتی یک هفته گذشت، دوباره تلاش کنید.",
  "Your account is now private.": "حسابتان خصوصی شد.",
  "Your account is now public.": "حسابتان عمومی شد.",
  "Your stories move here after a day. Only you can see them.":
    "استوری‌هایتان پس از یک روز به اینجا می‌آیند. فقط خودتان آن‌ها را می‌بینید.",
});
