import type { ComponentType } from "react";
import type { LiveChat } from "~/data/chat/live-chat";
import type { Message } from "~/data/chat/message";

export interface BubbleProps {
  message: Message;
  chat: LiveChat;
}

/** How messages of one kind look. Their frame, time and ticks are the same for all. */
export interface BubbleKind {
  shows(message: Message): boolean;
  Content: ComponentType<BubbleProps>;
}
