/** Pictures and videos of one post. */
export const mostItems = 10;
/** Seconds of one video of a post; a longer one is trimmed or split first. */
export const longestVideo = 60;
