import { texts } from "~/core/translations";

export const text = texts({
  Choose: "انتخاب",
  "Choose contacts, and see who of them is on Tavlo.":
    "از مخاطبان گوشی‌تان انتخاب کنید تا ببینید کدام‌شان در تاولو هستند.",
  Contacts: "مخاطبان",
  "People you know will appear here.": "آشناهایتان اینجا دیده می‌شوند.",
  "Tavlo can’t open your contacts.": "تاولو نمی‌تواند مخاطبان گوشی را باز کند.",
  "This browser keeps your contacts to itself. Chrome on an Android phone lets you choose some of them for Tavlo.":
    "این مرورگر مخاطبان گوشی را در اختیار تاولو نمی‌گذارد. با کروم در گوشی اندرویدی می‌توانید مخاطبانتان را انتخاب کنید.",
  "You can sync your contacts once in 48 hours.": "هر ۴۸ ساعت یک بار می‌توانید مخاطبانتان را همگام کنید.",
  "Your contacts were synced.": "مخاطبانتان همگام شدند.",
});
