import type { Tool } from "./tool";
import { cover } from "./tools/cover/cover";
import { crop } from "./tools/crop/crop";
import { drawing } from "./tools/drawing/drawing";
import { filters } from "./tools/filters/filters";
import { sound } from "./tools/sound/sound";
import { stickers } from "./tools/stickers/stickers";
import { texts } from "./tools/texts/texts";
import { touchMagic } from "./tools/touch-magic/touch-magic";
import { trim } from "./tools/trim/trim";

/** The tools of the editor, in the order of its tool bar. */
export const tools: readonly Tool[] = [
  filters,
  texts,
  drawing,
  crop,
  touchMagic,
  cover,
  sound,
  trim,
  stickers,
];
