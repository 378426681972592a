/** Rounds to the leading digit: 149 is 100, 150 is 200. */
function roundToMostSignificantDigit(value: number): number {
  const unit = 10 ** (String(value).length - 1);
  return Math.floor((value + Math.floor(unit / 2)) / unit) * unit;
}

/** The step and the top of an axis that reaches over the largest value in about six plain steps. */
export function valueAxis(largest: number): { step: number; top: number } {
  const step = roundToMostSignificantDigit(Math.floor(largest / 6)) || 1;
  return { step, top: largest <= 5 ? 6 : Math.ceil(largest / step) * step };
}
