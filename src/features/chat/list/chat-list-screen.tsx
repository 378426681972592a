import IconMessagePlus from "@tabler/icons-react/icons/IconMessagePlus";
import { useMemo } from "react";
import { conversations } from "~/data/chat/conversations";
import { onTheirWay } from "~/data/outbox/on-their-way";
import { FloatingButton } from "~/ui/buttons/floating-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { Screen } from "~/ui/navigation/screen";
import { go } from "~/ui/navigation/screens";
import { ChatRow } from "./chat-row";
import { sentAt, withSent } from "./listed-chats";
import { text } from "./texts";

/** All conversations of the account, newest first. */
export function ChatListScreen() {
  const { list, rows } = conversations();
  const arrived = useNotifier(rows);
  const waiting = useNotifier(onTheirWay);
  const sent = useMemo(() => sentAt(waiting), [waiting]);
  const shown = useMemo(() => withSent(arrived, sent), [arrived, sent]);
  return (
    <Screen title={text("Chat")} report="direct_chat_screen">
      <RowList
        list={list}
        shown={shown}
        empty={text("Your chats will appear here.")}
        row={(row, index) => (
          <ChatRow
            row={row}
            index={index}
            isSending={(sent.get(row.peer?.pageId ?? "") ?? 0) > (row.lastMessageTimestamp ?? 0)}
          />
        )}
      />
      <FloatingButton Icon={IconMessagePlus} onClick={() => void go("newChat", {})}>
        {text("New chat")}
      </FloatingButton>
    </Screen>
  );
}
