import { useState } from "react";
import type { BubbleProps } from "./bubbles";

/**
 * Where a message's file comes from. What was sent here shows as the phone has it, also once it has arrived: nothing
 * blinks, and nothing is loaded.
 */
export function useSource({ message, chat }: BubbleProps) {
  const [file] = useState(message.file);
  /** On the server; null until it is there, and where the peer names another place. */
  const address = message.sending ? null : chat.addressOf(message);
  return { file, address, source: file ?? address };
}
