import IconBan from "@tabler/icons-react/icons/IconBan";
import IconDotsVertical from "@tabler/icons-react/icons/IconDotsVertical";
import IconEraser from "@tabler/icons-react/icons/IconEraser";
import { useEffect, useRef, useState } from "react";
import { showFailure } from "~/core/toast";
import { drafts } from "~/data/account/drafts";
import { conversations } from "~/data/chat/conversations";
import type { LiveChat } from "~/data/chat/live-chat";
import { relations } from "~/data/people/relations";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { IconButton } from "~/ui/buttons/icon-button";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import { useIsInView } from "~/ui/navigation/navigation";
import { Screen } from "~/ui/navigation/screen";
import { go, type Screens } from "~/ui/navigation/screens";
import { PageBlock } from "~/ui/people/page-block";
import { turnBlock } from "~/ui/people/turn-block";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { text } from "../texts";
import { Answer } from "./answer";
import styles from "./conversation.module.css";
import { Messages } from "./messages";

const clearHistory = (chat: LiveChat) =>
  confirm({
    question: text("Clear the history of this chat?"),
    detail: text("The messages disappear on your side only."),
    accept: text("Clear history"),
    async act() {
      const outcome = await chat.clearHistory();
      if (!outcome.ok) showFailure(outcome);
    },
  });

const openMenu = (chat: LiveChat, block: PageBlock) =>
  showActionSheet([
    {
      title: text(relations.of(block.page).isBlocked ? "Unblock" : "Block"),
      icon: IconBan,
      onClick: () => turnBlock(block),
    },
    { title: text("Clear history"), icon: IconEraser, onClick: () => clearHistory(chat) },
  ]);

/** What the user and another page write to each other. */
export function ConversationScreen({ peer, shared }: Screens["conversation"]) {
  const pageId = peer.pageId ?? "";
  const [chat] = useState(() => {
    const chat = conversations().of(pageId, peer);
    // The user may add something to it, and has perhaps begun to write already.
    if (typeof shared === "string")
      drafts.put(chat.draft, [drafts.get(chat.draft), shared].filter(Boolean).join("\n"));
    else if (shared) chat.shared = shared;
    return chat;
  });
  const [block] = useState(() => new PageBlock(peer));
  const list = useRef<{ toEnd(): void }>(null);
  const isInView = useIsInView();
  useEffect(() => (isInView ? chat.open() : undefined), [chat, isInView]);

  const openPeer = () => void go("profile", { pageId, url: peer.links.recent, seenIn: { list: "NULL" } });
  return (
    <Screen
      title={
        <button type="button" className={styles.peer} onClick={openPeer}>
          <PageAvatar name={pageId} picture={peer.links.profilePicture} radius={18} />
          <span>{pageId}</span>
        </button>
      }
      report="chat_screen"
      actions={
        <IconButton name={text("Menu")} onClick={() => void openMenu(chat, block)}>
          <IconDotsVertical size={24} />
        </IconButton>
      }
    >
      <Messages chat={chat} list={list} />
      <Answer
        chat={chat}
        peer={peer}
        block={block}
        onSent={() => list.current?.toEnd()}
        onOpenPeer={openPeer}
      />
    </Screen>
  );
}

ConversationScreen.prepare = ({ peer }: Screens["conversation"]) =>
  conversations()
    .of(peer.pageId ?? "")
    .readKept();
