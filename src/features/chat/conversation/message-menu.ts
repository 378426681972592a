import IconCopy from "@tabler/icons-react/icons/IconCopy";
import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { showError } from "~/core/show-error";
import { showFailure } from "~/core/toast";
import type { LiveChat } from "~/data/chat/live-chat";
import { isWritten, type Message } from "~/data/chat/message";
import { type MenuAction, showActionSheet } from "~/ui/sheets/action-sheet";
import { kindOf } from "../message-kind";
import { text } from "../texts";
import { voices } from "../voice/voices";

async function remove(message: Message, chat: LiveChat): Promise<void> {
  const outcome = await chat.remove(message);
  if (!outcome.ok) showFailure(outcome);
}

/** What can be done with a message, the peer's too: deleting one deletes it for both. */
export function openMessageMenu(message: Message, chat: LiveChat): void {
  if (kindOf(message) === "voice") voices.close();
  const copy: MenuAction = {
    title: text("Copy"),
    icon: IconCopy,
    onClick: () => navigator.clipboard.writeText(message.content).catch(showError),
  };
  const removal: MenuAction = {
    title: text("Delete"),
    icon: IconTrash,
    onClick: () => remove(message, chat),
  };
  // What is still on its way is nowhere else.
  const note = message.id
    ? text("Deleting removes the message for {name}, too.", { name: chat.peer })
    : undefined;
  showActionSheet([...(isWritten(message) ? [copy] : []), removal], undefined, note);
}
