import { texts } from "~/core/translations";

export const text = texts({
  Account: "حساب",
  "Account and all posts": "حساب و همهٔ پست‌ها",
  "Account only": "فقط حساب",
  Appearance: "ظاهر برنامه",
  "Blocked users": "کاربران مسدودشده",
  "Enter an invitation code": "وارد کردن کد دعوت",
  "Everyone will be able to see, repost and save your posts.":
    "از آن پس همه می‌توانند پست‌هایتان را ببینند، بازنشر و ذخیره کنند.",
  "I’m on Tavlo as @{name}.": "من در تاولو با نام @{name} هستم.",
  "Invite friends": "دعوت از دوستان",
  "Join me there to see my photos and videos.": "شما هم بیایید و عکس‌ها و ویدیوهایم را ببینید.",
  "Log out": "خروج از حساب",
  "New followers": "دنبال‌کننده‌های تازه",
  Notifications: "اعلان‌ها",
  "Notifications are off on this phone.": "اعلان‌ها در این گوشی خاموش‌اند.",
  Off: "خاموش",
  On: "روشن",
  "Only followers you’ve accepted will see your posts and stories.":
    "از آن پس فقط دنبال‌کننده‌هایی که پذیرفته‌اید پست‌ها و استوری‌هایتان را می‌بینند.",
  Privacy: "حریم خصوصی",
  "Private account": "حساب خصوصی",
  "Story archive": "آرشیو استوری‌ها",
  "Switch to a private account?": "حسابتان خصوصی شود؟",
  "Switch to a public account?": "حسابتان عمومی شود؟",
  "Turn on": "روشن کردن",
  "When it’s private, only followers you’ve accepted can do that.":
    "وقتی خصوصی است، فقط دنبال‌کننده‌هایی که پذیرفته‌اید این‌ها را می‌بینند و فقط آن‌ها می‌توانند به شما پیام بدهند.",
  "When the app is closed": "وقتی برنامه بسته است",
  "When the app is open": "وقتی برنامه باز است",
  "When your account is public, everyone can see your posts, stories, followers and who you follow, and send you messages.":
    "وقتی حسابتان عمومی است، همه می‌توانند پست‌ها، استوری‌ها و فهرست دنبال‌کننده‌ها و دنبال‌شونده‌هایتان را ببینند و به شما پیام بدهند.",
  "You haven’t blocked anybody.": "کسی را مسدود نکرده‌اید.",
  "You made your account private less than a week ago. Try again when a week has passed.":
    "کمتر از یک هفته پیش حسابتان را خصوصی کرده‌اید. وقتی یک هفته گذشت، دوباره تلاش کنید.",
  "You made your account public less than a week ago. Try again when a week has passed.":
    "کمتر از یک هفته پیش حسابتان را عمومی کرده‌اید. وقتی یک هفته گذشت، دوباره تلاش کنید.",
  "Your account is now private.": "حسابتان خصوصی شد.",
  "Your account is now public.": "حسابتان عمومی شد.",
  "Your invitation code": "کد دعوت شما",
  "Your stories move here after a day. Only you can see them.":
    "استوری‌هایتان پس از یک روز به اینجا می‌آیند. فقط خودتان آن‌ها را می‌بینید.",
});
