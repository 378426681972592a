import type { Message } from "~/data/chat/message";
import type { BubbleKind } from "./bubble-kind";
import { storyReplyBubble } from "./story-reply-bubble";
import { textBubble } from "./text-bubble";
import { unsupportedBubble } from "./unsupported-bubble";

/** The kinds of messages. The first one that takes a message shows it. */
const bubbles: readonly BubbleKind[] = [textBubble, storyReplyBubble, unsupportedBubble];

export const bubbleFor = (message: Message): BubbleKind => bubbles.find((kind) => kind.shows(message))!;
