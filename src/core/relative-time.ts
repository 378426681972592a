import { type Language, language } from "./translations";

const units = [
  ["year", 31_557_600],
  ["month", 2_629_800],
  ["week", 604_800],
  ["day", 86_400],
  ["hour", 3_600],
  ["minute", 60],
] as const;

/** Making one takes a while. */
const formats = new Map<Language, Intl.RelativeTimeFormat>();

function format(): Intl.RelativeTimeFormat {
  const known = formats.get(language.value);
  const words = known ?? new Intl.RelativeTimeFormat(language.value, { numeric: "auto" });
  formats.set(language.value, words);
  return words;
}

/** How long ago something was, or how soon it will be, in words of the user's language; what is seconds old was "now". */
export function relativeTime(milliseconds: number, now = Date.now()): string {
  const seconds = (milliseconds - now) / 1000;
  const [unit, length] = units.find(([, length]) => Math.abs(seconds) >= length) ?? [
    "second",
    Number.POSITIVE_INFINITY,
  ];
  const words = format().format(Math.trunc(seconds / length), unit);
  // "In an hour", not "an hour later".
  return words.replace(/ بعد$/, " دیگر");
}
