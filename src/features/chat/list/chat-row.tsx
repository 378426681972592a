import IconTrash from "@tabler/icons-react/icons/IconTrash";
import { memo, type ReactNode } from "react";
import { timeOfDay } from "~/core/day-time";
import { showFailure } from "~/core/toast";
import { localDigits } from "~/core/translations";
import type { Conversation } from "~/data/chat/chat-records";
import { conversations } from "~/data/chat/conversations";
import { unreadable } from "~/data/chat/message";
import { marks } from "~/data/chat/read-body";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { useLongPress } from "~/ui/hooks/use-long-press";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { PageRow } from "~/ui/lists/page-row";
import { go } from "~/ui/navigation/screens";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { ActionDisc } from "~/ui/swipe-row/action-disc";
import { SwipeableRow } from "~/ui/swipe-row/swipeable-row";
import { Delivery } from "../conversation/delivery";
import { text } from "../texts";
import styles from "./chat-list.module.css";
import { isCleared, LastWords } from "./last-words";

interface ChatRowProps {
  row: Conversation;
  index: number;
  /** Something to the peer that is on its way was sent last. */
  isSending: boolean;
}

/** One conversation of the list: with whom, and what was said last. While the list is scrolled, only new rows are drawn. */
export const ChatRow = memo(function ChatRow({ isSending, ...chat }: ChatRowProps) {
  if (chat.row.chatType !== 0 || !chat.row.peer) return <UnknownChat />;
  return isSending ? <SendingRow {...chat} /> : <ArrivedRow {...chat} />;
});

/** Later versions may bring other kinds of chats. */
const UnknownChat = () => (
  <div className={styles.unknown}>
    <b>{text("This chat isn’t supported.")}</b>
    <span>{text("Update the app to open it.")}</span>
  </div>
);

type RowProps = Omit<ChatRowProps, "isSending">;

const ArrivedRow = ({ row, index }: RowProps) => (
  <Row row={row} index={index} words={<ArrivedWords row={row} />} time={<ArrivedAt row={row} />} />
);

const isOwn = ({ lastMessageBy }: Conversation) => lastMessageBy === conversations().store.me;

function ArrivedWords({ row }: { row: Conversation }) {
  const words = useNotifier(conversations().preview(row));
  // Of a file the list may tell no more than its kind.
  const { messageType, metaData } = row;
  const body = row.lastMessage ? words : { ...unreadable, type: messageType ?? "text", details: metaData };
  if (body === undefined || isCleared(body, isOwn(row))) return null;
  const isSeen = (row.lastSeenTimestamp ?? 0) >= (row.lastMessageTimestamp ?? 0);
  return (
    <>
      {isOwn(row) && body?.content !== marks.deleted && <Delivery sending={null} isSeen={isSeen} />}
      <LastWords body={body ?? unreadable} isOwn={isOwn(row)} />
    </>
  );
}

function ArrivedAt({ row }: { row: Conversation }) {
  const body = useNotifier(conversations().preview(row));
  return !isCleared(body, isOwn(row)) && timeOfDay(row.lastMessageTimestamp ?? 0);
}

function SendingRow({ row, index }: RowProps) {
  const { messages } = useNotifier(conversations().of(row.peer!.pageId!).state);
  const last = messages.at(-1);
  const words = last && (
    <>
      {last.isOwn && <Delivery sending={last.sending} isSeen={false} />}
      <LastWords body={last} isOwn={last.isOwn} />
    </>
  );
  return <Row row={row} index={index} words={words} time={last && timeOfDay(last.time)} />;
}

const disc = (
  <ActionDisc>
    <IconTrash />
  </ActionDisc>
);

function Row({ row, index, words, time }: RowProps & { words: ReactNode; time: ReactNode }) {
  const peer = row.peer!;
  const name = peer.pageId ?? "";
  const unread = row.unreadCount ?? 0;
  const openMenu = () => openChatMenu(name);
  return (
    <SwipeableRow
      actions={[
        {
          name: text("Delete"),
          icon: disc,
          onClick(complete) {
            void complete();
            void askToDelete(name);
          },
        },
      ]}
    >
      <PageRow
        page={peer}
        index={index}
        onOpen={() => void go("conversation", { peer })}
        about={<span className={styles.words}>{words}</span>}
        data-chat={name}
        {...useLongPress(openMenu)}
      >
        <span className={styles.news}>
          {time}
          {unread > 0 && (
            <b data-unread role="img" aria-label={text("Unread: {count}", { count: localDigits(unread) })}>
              {localDigits(unread)}
            </b>
          )}
        </span>
        <button type="button" className={styles.more} aria-label={text("More")} onClick={openMenu} />
      </PageRow>
    </SwipeableRow>
  );
}

const openChatMenu = (peer: string) =>
  showActionSheet([{ title: text("Delete"), icon: IconTrash, onClick: () => askToDelete(peer) }], peer);

const askToDelete = (name: string) =>
  confirm({
    question: text("Delete this chat?"),
    detail: text("It will be deleted for {name}, too.", { name }),
    accept: text("Delete"),
    async act() {
      const outcome = await conversations().remove(name);
      if (!outcome.ok) showFailure(outcome);
    },
  });
