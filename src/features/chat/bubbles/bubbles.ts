import type { Message } from "~/data/chat/message";
import { kindOf } from "../message-kind";
import { VoiceBubble } from "../voice/voice-bubble";
import type { BubbleKind } from "./bubble-kind";
import { storyReplyBubble } from "./story-reply-bubble";
import { textBubble } from "./text-bubble";
import { unsupportedBubble } from "./unsupported-bubble";

/** The kinds of messages. The first one that takes a message shows it. */
const voiceBubble: BubbleKind = { shows: (message) => kindOf(message) === "voice", Content: VoiceBubble };
const bubbles: readonly BubbleKind[] = [voiceBubble, textBubble, storyReplyBubble, unsupportedBubble];

export const bubbleFor = (message: Message): BubbleKind => bubbles.find((kind) => kind.shows(message))!;
