import type { Tool } from "../editor/tool";
import { cover } from "../editor/tools/cover/cover";
import { crop } from "../editor/tools/crop/crop";
import { drawing } from "../editor/tools/drawing/drawing";
import { filters } from "../editor/tools/filters/filters";
import { lettering } from "../editor/tools/lettering/lettering";
import { sound } from "../editor/tools/sound/sound";
import { stickers } from "../editor/tools/stickers/stickers";
import { touchMagic } from "../editor/tools/touch-magic/touch-magic";
import { trim } from "../editor/tools/trim/trim";

/** The tools of the editor, in the order of its tool bar. */
export const tools: readonly Tool[] = [
  filters,
  lettering,
  drawing,
  crop,
  touchMagic,
  cover,
  sound,
  trim,
  stickers,
];
