import { memo } from "react";
import { dayInWords, isSameDay, timeOfDay } from "~/core/day-time";
import type { LiveChat } from "~/data/chat/live-chat";
import type { Message } from "~/data/chat/message";
import { serverClock } from "~/data/http/server-clock";
import { useLongPress } from "~/ui/hooks/use-long-press";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { SendingStatus } from "~/ui/loading/sending-status";
import { bubbleOf } from "../bubbles/bubbles";
import { text } from "../texts";
import styles from "./conversation.module.css";
import { Delivery } from "./delivery";
import { openMessageMenu } from "./message-menu";

const DayHeading = ({ time }: { time: number }) => (
  <h2 className={styles.day}>{isSameDay(time, serverClock.now()) ? text("Today") : dayInWords(time)}</h2>
);

/** Words and buttons under a message that doesn't get on by itself. */
function Stuck({ sending }: { sending: NonNullable<Message["sending"]> }) {
  const { type } = useNotifier(sending.state);
  if (type !== "failed" && type !== "offline") return null;
  return (
    <div className={styles.stuck}>
      <SendingStatus sending={sending} />
    </div>
  );
}

interface MessageRowProps {
  message: Message;
  chat: LiveChat;
  isSeen: boolean;
  /** The first one of its day. */
  startsDay: boolean;
  /** The same one has written what stands above. */
  goesOn: boolean;
}

/** One message in its frame. A long press, or its small button, tells what can be done with it. */
export const MessageRow = memo(function MessageRow({ message, chat, isSeen, ...place }: MessageRowProps) {
  const { isOwn, time, sending } = message;
  const Content = bubbleOf(message);
  const openMenu = () => openMessageMenu(message, chat);
  return (
    <>
      {place.startsDay && <DayHeading time={time} />}
      {/* biome-ignore lint/a11y/useSemanticElements: a message is no part of a form. */}
      <div
        role="group"
        aria-label={isOwn ? text("You") : chat.peer}
        className={styles.message}
        data-message={isOwn ? "own" : "peer"}
        data-goes-on={(place.goesOn && !place.startsDay) || undefined}
      >
        <div className={styles.bubble} {...useLongPress(openMenu)}>
          <Content message={message} chat={chat} />
          <div className={styles.about}>
            <button type="button" aria-label={text("Options for this message")} onClick={openMenu}>
              ⋯
            </button>
            {!sending && <time>{timeOfDay(time)}</time>}
            {isOwn && <Delivery sending={sending} isSeen={isSeen} />}
          </div>
        </div>
        {sending && <Stuck sending={sending} />}
      </div>
    </>
  );
});
