/**
 * Writings that look alike count as the same: Arabic and Persian letters and digits, large and small letters, with and
 * without joiners.
 */
export const plain = (text: string): string =>
  text
    .toLowerCase()
    .replaceAll("ي", "ی")
    .replaceAll("ك", "ک")
    .replaceAll("\u200c", " ")
    .replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) % 16))
    .trim();
