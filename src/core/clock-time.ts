import { isPersian, localDigits } from "./translations";

/** Minutes and seconds in the reader's digits: "1:05", or "1:05.4" with tenths. */
export function clockTime(seconds: number, precision: "seconds" | "tenths" = "seconds"): string {
  // 8.2 × 10 is a little less than 82.
  const tenths = Math.floor(seconds * 10 + 1e-6);
  const whole = Math.floor(tenths / 10);
  const time = `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, "0")}`;
  return localDigits(precision === "seconds" ? time : `${time}${isPersian() ? "٫" : "."}${tenths % 10}`);
}
