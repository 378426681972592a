import type { LiveChat } from "~/data/chat/live-chat";
import type { Page } from "~/data/people/page";
import { CornerButton } from "~/ui/buttons/action-buttons";
import { useNotifier } from "~/ui/hooks/use-notifier";
import type { PageBlock } from "~/ui/people/page-block";
import { turnBlock } from "~/ui/people/turn-block";
import { useRelation } from "~/ui/people/use-relation";
import { Composer } from "../composer/composer";
import { text } from "../texts";
import styles from "./conversation.module.css";

interface AnswerProps {
  chat: LiveChat;
  peer: Page;
  block: PageBlock;
  onSent: () => void;
  onOpenPeer: () => void;
}

/** Where the user writes, or what keeps them from it. */
export function Answer({ chat, peer, block, onSent, onOpenPeer }: AnswerProps) {
  const { isBlocked, isFollowing } = useRelation(peer);
  const isBusy = useNotifier(block.isBusy);
  const { messages, isLoaded, failure } = useNotifier(chat.state);
  if (isBlocked) {
    return (
      <div className={styles.instead}>
        <CornerButton filled busy={isBusy} onClick={() => void turnBlock(block)}>
          {text("Unblock")}
        </CornerButton>
      </div>
    );
  }
  if (peer.isPublic === false && !isFollowing && messages.every(({ isOwn }) => isOwn)) {
    // The peer may have written.
    if (!isLoaded && !failure) return null;
    return (
      <div className={styles.instead}>
        <CornerButton filled onClick={onOpenPeer}>
          {text("This account is private. Follow it to send messages.")}
        </CornerButton>
      </div>
    );
  }
  return <Composer chat={chat} onSent={onSent} />;
}
