import { loadCode } from "~/core/missing-code";

export { drawPicture } from "./draw-picture";
export { look } from "./look";
export { readPicture } from "./read-picture";
export { rewrap } from "./rewrap";
export { takeStills } from "./take-stills";
export { writeSlideshow } from "./write-slideshow";
export { writeSound } from "./write-sound";
export { writeVideo } from "./write-video";

/** Its decoder is large, and seldom needed. */
export const readHeic = async (file: Blob) => (await loadCode(import("./read-heic"))).readHeic(file);
