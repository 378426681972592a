/** Seconds of one video of a post or story; a longer one is trimmed or split first. */
export const longestVideo = 60;
