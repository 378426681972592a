import { relations } from "~/data/people/relations";
import { confirm } from "../dialogs/confirm-dialog";
import { text } from "../texts";
import type { PageBlock } from "./page-block";

/** Blocks a page once the user has agreed to that, or unblocks it. */
export async function turnBlock(block: PageBlock): Promise<void> {
  if (!block.isOpen()) return;
  if (relations.of(block.page).isBlocked) await block.set(false);
  else await confirm({ question: text("Do you want to block this user?"), act: () => block.set(true) });
}
