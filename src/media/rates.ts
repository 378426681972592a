/** Bits a second of what is sent. */
export const mostVideoBitRate = 3_100_000;
export const audioBitRate = 128_000;
/** Pictures a second, where a video doesn't say otherwise. */
export const usualRate = 30;
