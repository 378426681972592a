import { isPersian, localDigits } from "~/core/translations";

/** The server names effects and their categories in English only. */
const persian: Readonly<Record<string, string>> = {
  Blossom: "شکوفه",
  Cat: "گربه",
  "City at night": "شهر در شب",
  "Desert sky": "آسمان کویر",
  Faces: "چهره",
  Frames: "قاب",
  Frost: "یخبندان",
  Glasses: "عینک",
  Hearts: "قلب",
  Magic: "جادو",
  "Northern lights": "شفق قطبی",
  Petals: "گلبرگ",
  Places: "مکان",
  Popular: "محبوب",
  "Red Camera": "قرمز",
  Sunglasses: "عینک آفتابی",
  "Virtual Background": "پس‌زمینه",
};

/** What the user reads under an effect, and over a category. Some have a number: "Magic 4". */
export function effectName(name: string): string {
  const [plain = name] = name.split(/ (?=\d+$)/);
  const known = isPersian() && persian[plain];
  return known ? known + localDigits(name.slice(plain.length)) : name;
}
