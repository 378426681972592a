import IconBan from "@tabler/icons-react/icons/IconBan";
import IconDots from "@tabler/icons-react/icons/IconDots";
import IconMessageCircle from "@tabler/icons-react/icons/IconMessageCircle";
import IconUser from "@tabler/icons-react/icons/IconUser";
import IconUserMinus from "@tabler/icons-react/icons/IconUserMinus";
import { useState } from "react";
import { showFailure, showToast } from "~/core/toast";
import { removeFollower } from "~/data/people/follows";
import type { Page } from "~/data/people/page";
import { relations } from "~/data/people/relations";
import { PageAvatar } from "~/ui/avatars/page-avatar";
import { IconButton } from "~/ui/buttons/icon-button";
import { openPage } from "~/ui/people/open-page";
import { PageBlock } from "~/ui/people/page-block";
import { turnBlock } from "~/ui/people/turn-block";
import { showActionSheet } from "~/ui/sheets/action-sheet";
import { openSheet, SheetHandle } from "~/ui/sheets/sheet";
import { ReplyField } from "./reply-field";
import styles from "./story-viewers.module.css";
import { text } from "./texts";

interface ViewerActionsProps {
  page: Page;
  storyId: string;
}

/** What can be done about somebody who has seen a story of the user. */
export function ViewerActions({ page, storyId }: ViewerActionsProps) {
  const [block] = useState(() => new PageBlock(page));
  return (
    <>
      <IconButton name={text("Menu")} onClick={() => openMenu(page, block)}>
        <IconDots size={24} />
      </IconButton>
      <IconButton name={text("Reply")} onClick={() => reply(page, storyId)}>
        <IconMessageCircle size={24} />
      </IconButton>
    </>
  );
}

function openMenu(page: Page, block: PageBlock): void {
  showActionSheet(
    [
      {
        title: text(relations.of(page).isBlocked ? "Unblock" : "Block"),
        icon: IconBan,
        onClick: () => turnBlock(block),
      },
      { title: text("Remove follower"), icon: IconUserMinus, onClick: () => removeFromFollowers(page) },
      { title: text("View profile"), icon: IconUser, onClick: () => openPage(page) },
    ],
    page.pageId ?? "",
  );
}

async function removeFromFollowers({ pageId }: Page): Promise<void> {
  const outcome = await removeFollower(pageId ?? "");
  if (outcome.ok) showToast(text("This user no longer follows you."));
  else showFailure(outcome);
}

function reply(page: Page, storyId: string): void {
  const sheet = openSheet(
    () => (
      <>
        <SheetHandle />
        <div className={styles.reply}>
          <button type="button" onClick={() => void openPage(page)}>
            <PageAvatar name={page.pageId} picture={page.links.profilePicture} />
            <b>{page.pageId}</b>
          </button>
          <ReplyField peer={page} storyId={storyId} onSent={() => sheet.close()} />
        </div>
      </>
    ),
    { label: text("Reply") },
  );
}
