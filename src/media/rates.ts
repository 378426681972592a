/** Bits a second of what is sent. */
export const mostVideoBitRate = 3_100_000;
export const audioBitRate = 128_000;
