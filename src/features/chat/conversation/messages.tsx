import IconChevronDown from "@tabler/icons-react/icons/IconChevronDown";
import { type RefObject, useCallback, useEffect, useState } from "react";
import { isSameDay } from "~/core/day-time";
import { localDigits } from "~/core/translations";
import type { LiveChat } from "~/data/chat/live-chat";
import type { Message } from "~/data/chat/message";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { UpwardList } from "~/ui/lists/upward-list";
import { FailureNotice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { useIsInView } from "~/ui/navigation/navigation";
import { Told } from "~/ui/text/told";
import { LastWords } from "../list/last-words";
import { text } from "../texts";
import styles from "./conversation.module.css";
import { MessageRow } from "./message-row";

const keyOf = ({ key }: Message): string => key;

interface MessagesProps {
  chat: LiveChat;
  list: RefObject<{ toEnd(): void } | null>;
}

/** What was said, from the newest message upwards. */
export function Messages({ chat, list }: MessagesProps) {
  const { messages, isLoaded, hasOlder, isBusy, failure, seenUntil, newCount } = useNotifier(chat.state);
  const isInView = useIsInView();
  const [isAtEnd, setAtEnd] = useState(true);
  const [isAway, setAway] = useState(false);
  useEffect(() => {
    if (isInView) chat.setAtEnd(isAtEnd);
  }, [chat, isInView, isAtEnd]);
  const loadOlder = useCallback(() => void chat.loadOlder(), [chat]);

  if (!isLoaded && messages.length === 0) {
    return failure ? <FailureNotice failure={failure} onRetry={() => void chat.refresh()} /> : <Spinner />;
  }
  const row = (message: Message, index: number) => {
    const before = messages[index - 1];
    return (
      <MessageRow
        message={message}
        chat={chat}
        isSeen={message.time <= seenUntil}
        startsDay={before ? !isSameDay(before.time, message.time) : !hasOlder}
        goesOn={before?.isOwn === message.isOwn}
      />
    );
  };
  const newest = messages.at(-1);
  return (
    <div className={styles.messages}>
      <Told>{newest && !newest.isOwn && <LastWords body={newest} isOwn={false} />}</Told>
      {messages.length === 0 && !hasOlder && <p className={styles.none}>{text("No messages yet")}</p>}
      <UpwardList
        ref={list}
        rows={messages}
        keyOf={keyOf}
        hasOlder={hasOlder}
        isBusy={isBusy}
        failure={failure}
        onOlder={loadOlder}
        onPlace={(isAtEnd, isAway) => {
          setAtEnd(isAtEnd);
          setAway(isAway);
        }}
      >
        {row}
      </UpwardList>
      {isAway && (
        <button
          type="button"
          className={styles.toEnd}
          aria-label={text("Newest messages")}
          onClick={() => list.current!.toEnd()}
        >
          <IconChevronDown size={24} />
          {newCount > 0 && <span>{localDigits(newCount)}</span>}
        </button>
      )}
    </div>
  );
}
