import type { Tool } from "./tool";

/** The tools of the editor, in the order of its tool bar. */
export const tools: readonly Tool[] = [];
