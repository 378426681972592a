import { texts } from "~/core/translations";

export const text = texts({
  Action: "فعالیت",
  "Checking…": "کمی صبر کنید…",
  "Daily wheel": "گردونهٔ روزانه",
  Go: "شروع",
  "No points today. Try again tomorrow.": "امروز امتیازی نبردید. فردا دوباره امتحان کنید.",
  "The wheel can be turned once a day.": "گردونه را روزی یک بار می‌توان چرخاند.",
  "The wheel isn’t available right now.": "گردونه فعلاً در دسترس نیست.",
  "This week": "این هفته",
  Total: "کل",
  "Total score": "امتیاز کل",
  "Turn the wheel once a day to win points.": "روزی یک بار گردونه را بچرخانید و امتیاز بگیرید.",
  "You can turn the wheel again {when}.": "{when} می‌توانید دوباره گردونه را بچرخانید.",
  "You won {points} points!": "{points} امتیاز بردید!",
});
