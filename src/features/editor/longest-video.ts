/** Seconds of one video of a post or story; a longer one is trimmed or split first. */
export const longestVideo = 60;

/** Only whole seconds count: a recording ends a little after its time. */
export const isTooLong = (seconds: number): boolean => Math.floor(seconds) > longestVideo;
