import { mainPost } from "./operations/main-post";
import { mediaQuality } from "./operations/media-quality";
import { slideShowSwitch } from "./operations/slide-show-switch";
import type { MenuOperation } from "./post-on-show";

/** What the menu of a post offers, in its order. */
export const menuOperations: readonly MenuOperation[] = [slideShowSwitch, mediaQuality, mainPost];
