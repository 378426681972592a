import { deletePictures } from "~/platform/picture-cache";
import { conversations } from "../chat/conversations";
import { clearCopies } from "../http/reply-copies";
import { endNotifications } from "../notifications/notifications";
import { box } from "../session/session";
import { eventCursor } from "./event-cursor";

/**
 * Clears what the active account leaves on the phone for whoever picks it up next: chats, copies of replies, pictures,
 * notifications, and how far events were read. For a sign-out, by the user or by the server. `more` is what only one of
 * them clears.
 */
export async function clearTraces(...more: readonly Promise<void>[]): Promise<void> {
  for (const { key } of Object.values(eventCursor)) box().delete({ key });
  // One that fails doesn't keep the others.
  const cleared = await Promise.allSettled([
    conversations().forget(),
    clearCopies(),
    deletePictures(),
    endNotifications(),
    ...more,
  ]);
  for (const result of cleared) if (result.status === "rejected") reportError(result.reason);
}
