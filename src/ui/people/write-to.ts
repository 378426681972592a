import { showToast } from "~/core/toast";
import type { Page } from "~/data/people/page";
import { session } from "~/data/session/session";
import type { Opened } from "../navigation/navigation";
import { go } from "../navigation/screens";
import { ensureSignedIn } from "../navigation/sign-in-gate";
import { text } from "../texts";

/** Opens the conversation with a page, with what is to be said there. Nobody writes to themselves. */
export async function writeTo(peer: Page, shared?: string | File): Promise<Opened<void> | undefined> {
  if (!(await ensureSignedIn())) return;
  if (peer.pageId !== session().userName) return go("conversation", { peer, shared });
  showToast(text("You can’t send a message to yourself."));
}
