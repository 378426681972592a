/**
 * Milliseconds since something was noted. A time that lies ahead comes from a clock that was put back meanwhile: it is
 * as far away as it says.
 */
export const ageOf = (noted: Date | number | null, now = Date.now()): number => Math.abs(now - Number(noted));
