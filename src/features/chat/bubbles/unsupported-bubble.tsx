import { text } from "../texts";
import type { BubbleKind } from "./bubble-kind";

/** Whatever no other kind takes, and what can't be read. */
export const unsupportedBubble: BubbleKind = {
  shows: () => true,
  Content: () => <i>{text("This kind of message isn’t supported.")}</i>,
};
