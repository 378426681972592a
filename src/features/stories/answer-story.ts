import { showToast } from "~/core/toast";
import { conversations } from "~/data/chat/conversations";
import type { SendingState } from "~/data/outbox/sending";
import type { Page } from "~/data/people/page";
import { text } from "./texts";

const messages: Partial<Record<SendingState["type"], () => string>> = {
  done: () => text("Message sent"),
  offline: () => text("You’re offline. Your message will be sent as soon as you’re connected again."),
  failed: () => text("Your message couldn’t be sent. You’ll find it in your chat."),
};

/** Sends an answer to a story as a chat message, and says how that goes. */
export async function answerStory(peer: Page, storyId: string, answer: string): Promise<void> {
  const sending = await conversations()
    .of(peer.pageId ?? "", peer)
    .answerStory(storyId, answer);
  let said: SendingState["type"] = "waiting";
  const tell = ({ type }: SendingState) => {
    const message = messages[type];
    if (message && type !== said) showToast(message());
    if (message) said = type;
  };
  tell(sending.isOffline ? { type: "offline" } : sending.state.value);
  sending.state.listen(tell);
}
