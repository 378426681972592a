import type { ComponentType } from "react";
import type { LiveChat } from "~/data/chat/live-chat";
import type { Message } from "~/data/chat/message";
import { kindOf, type MessageKind } from "../message-kind";
import { PdfBubble } from "../pdf/pdf-bubble";
import { text } from "../texts";
import { VoiceBubble } from "../voice/voice-bubble";
import { PhotoBubble } from "./photo-bubble";
import { TextBubble } from "./text-bubble";
import { VideoBubble } from "./video-bubble";

export interface BubbleProps {
  message: Message;
  chat: LiveChat;
}

/** How each kind of message looks. Its frame, time and ticks are the same for all. */
const bubbles: Partial<Record<MessageKind, ComponentType<BubbleProps>>> = {
  text: TextBubble,
  image: PhotoBubble,
  video: VideoBubble,
  voice: VoiceBubble,
  pdf: PdfBubble,
};

const Unsupported = () => <i>{text("This kind of message isn’t supported.")}</i>;

export function bubbleOf(message: Message): ComponentType<BubbleProps> {
  const kind = kindOf(message);
  return (kind && bubbles[kind]) ?? Unsupported;
}
