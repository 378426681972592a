import { showToast } from "~/core/toast";
import { relations } from "~/data/people/relations";
import { confirm } from "../dialogs/confirm-dialog";
import { text } from "../texts";
import type { PageBlock } from "./page-block";

/** Blocks a page once the user has agreed to that, or unblocks it, and says so. */
export async function turnBlock(block: PageBlock): Promise<void> {
  if (!block.isOpen()) return;
  const isBlocked = () => relations.of(block.page).isBlocked;
  const wasBlocked = isBlocked();
  const question = text("Do you want to block this user?");
  if (wasBlocked) await block.set(false);
  else await confirm({ question, accept: text("Block"), act: () => block.set(true) });
  if (isBlocked() !== wasBlocked) showToast(text(wasBlocked ? "User unblocked" : "User blocked"));
}
