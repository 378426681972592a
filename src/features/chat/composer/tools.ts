import type { TablerIcon } from "@tabler/icons-react";
import type { LiveChat } from "~/data/chat/live-chat";

/** What can be sent beside words: a button of the composer. */
interface ComposerTool {
  name: () => string;
  Icon: TablerIcon;
  use: (chat: LiveChat) => void;
}

export const tools: readonly ComposerTool[] = [];
