import { type DraftItem, isAsTaken } from "~/media/draft-item";
import { confirm } from "~/ui/dialogs/confirm-dialog";
import type { CreateFlow } from "../create-flow";
import { text } from "../texts";

/** Asks before anything goes from a post that its author has worked on. */
export async function mayRemove(
  flow: CreateFlow,
  items: readonly DraftItem[],
  detail?: string,
): Promise<boolean> {
  const isEdited = items.some((item) => flow.canUndo(item.id) || !isAsTaken(item));
  const question = text("Remove it with all that you have done to it?");
  return !isEdited || confirm({ question, detail, accept: text("Remove") });
}
