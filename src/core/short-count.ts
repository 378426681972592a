import { isPersian, localDigits, commonText as text } from "./translations";

/** A count as it fits anywhere: "999", "1.5K", "2.5M". */
export function shortCount(count: number): string {
  const shorten = (unit: number) => {
    const short = (Math.round((10 * count) / unit) / 10).toFixed(1);
    return localDigits(isPersian() ? short.replace(".", "٫") : short);
  };
  if (count < 1000) return localDigits(count);
  // From here on "1000.0K" would come next.
  if (count >= 999_000) return text("{count}M", { count: shorten(1_000_000) });
  return text("{count}K", { count: shorten(1000) });
}
