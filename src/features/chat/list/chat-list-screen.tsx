import IconMessagePlus from "@tabler/icons-react/icons/IconMessagePlus";
import { useEffect, useMemo } from "react";
import { wait } from "~/core/wait";
import { conversations } from "~/data/chat/conversations";
import { messagesOnTheirWay } from "~/data/chat/messages-on-their-way";
import { serverClock } from "~/data/http/server-clock";
import { onTheirWay } from "~/data/outbox/on-their-way";
import { signedIn } from "~/data/session/session";
import { FloatingButton } from "~/ui/buttons/floating-button";
import { useNotifier } from "~/ui/hooks/use-notifier";
import { RowList } from "~/ui/lists/list-view";
import { Screen } from "~/ui/navigation/screen";
import { go, loadAhead } from "~/ui/navigation/screens";
import { text } from "../texts";
import { ChatRow } from "./chat-row";
import { withSent } from "./listed-chats";

/** All conversations of the account, newest first. */
export function ChatListScreen() {
  useEffect(() => {
    // The list itself goes first.
    void wait(1).then(() => loadAhead("conversation"));
  }, []);
  // Where the same account signs in once more, its chats are in new hands.
  useNotifier(signedIn);
  const { list, rows, store } = conversations();
  const arrived = useNotifier(rows);
  const waiting = useNotifier(onTheirWay);
  const sent = useMemo(
    () =>
      new Map(
        messagesOnTheirWay(waiting).map(({ payload, number }) => [payload.peer, number + serverClock.ahead]),
      ),
    [waiting],
  );
  const shown = useMemo(() => withSent(arrived, sent, store.newRow), [arrived, sent, store]);
  return (
    <Screen title={text("Chat")} report="direct_chat_screen">
      <RowList
        list={list}
        shown={shown}
        empty={text("Your chats will appear here.")}
        row={(row, index) => {
          conversations().previewAround(shown, index);
          return (
            <ChatRow
              row={row}
              index={index}
              isSending={(sent.get(row.peer?.pageId ?? "") ?? 0) > (row.lastMessageTimestamp ?? 0)}
            />
          );
        }}
      />
      <FloatingButton Icon={IconMessagePlus} onClick={() => void go("newChat", {})}>
        {text("New chat")}
      </FloatingButton>
    </Screen>
  );
}
