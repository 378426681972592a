import type { Tool } from "./tool";
import { sound } from "./tools/sound/sound";

/** The tools of the editor, in the order of its tool bar. */
export const tools: readonly Tool[] = [sound];
