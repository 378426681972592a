/*
 * Gives the Persian wording for profile editing, looked up by the English text that the components
 * pass to text.
 */
import { texts } from "~/core/translations";

/**
 * A key has to change together with its calls. {example} must stay in the translation, because the
 * edit screen fills it with a sample value.
 */
export const text = texts({
  Address: "نشانی",
  Bio: "درباره",
  "Change profile picture": "تغییر عکس پروفایل",
  "Choose from gallery": "انتخاب از گالری",
  Crop: "برش",
  "Do you want to remove your profile picture?": "می‌خواهید عکس پروفایلتان حذف شود؟",
  "Edit profile": "ویرایش پروفایل",
  Email: "ایمیل",
  "Everyone who sees your profile will see this information.":
    "هر کسی که پروفایلتان را ببیند، این اطلاعات را هم می‌بیند.",
  Mobile: "موبایل",
  Name: "نام",
  "Please check this. Example: {example}": "این را بررسی کنید. مثال: {example}",
  "Profile picture": "عکس پروفایل",
  "Remove picture": "حذف عکس",
  "Save changes?": "تغییرهایتان ذخیره شود؟",
  "Take a photo": "گرفتن عکس",
  "Use picture": "استفاده از عکس",
  "You have no profile picture.": "هنوز عکس پروفایل ندارید.",
});
