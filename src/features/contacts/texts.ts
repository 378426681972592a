import { texts } from "~/core/translations";

export const text = texts({
  "Choose contacts": "انتخاب مخاطبان",
  "Choose contacts to see who is on Tavlo.":
    "از مخاطبان گوشی‌تان انتخاب کنید تا ببینید کدام‌شان در تاولو هستند.",
  Contacts: "مخاطبان",
  "People you know will appear here.": "آشناهایتان اینجا دیده می‌شوند.",
  "Tavlo can’t open your contacts.": "تاولو نمی‌تواند مخاطبان گوشی را باز کند.",
  "This browser can’t share your contacts. To find people you know, open Tavlo in Chrome on an Android phone.":
    "این مرورگر مخاطبان گوشی را در اختیار تاولو نمی‌گذارد. برای پیدا کردن آشناها، تاولو را در گوشی اندرویدی با کروم باز کنید.",
  "You can do this once every 48 hours.": "این کار را هر ۴۸ ساعت یک بار می‌توانید انجام دهید.",
  "Your contacts were checked.": "مخاطبانتان بررسی شدند.",
});
