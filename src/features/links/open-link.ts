import { type LinkKind, readLink } from "~/core/page-paths";
import { inviteCode } from "~/data/account/account-values";
import { linkedTopic } from "~/data/posts/explore-wish";
import type { SeenIn } from "~/data/posts/seen-in";
import { box, session } from "~/data/session/session";
import { enterTab } from "~/ui/navigation/enter-tab";
import { type Opened, showTab } from "~/ui/navigation/navigation";
import { go } from "~/ui/navigation/screens";
import { ensureSignedIn } from "~/ui/navigation/sign-in-gate";

const seenIn: SeenIn = { list: "URL" };

/** What each kind of link opens, given its target. */
const kinds: Record<LinkKind, (target: string) => Promise<Opened<void> | void>> = {
  p: (postId) => go("post", { postId, seenIn }),
  u: (pageId) => go("profile", { pageId, seenIn }),
  a: () => go("activity", {}),
  // The name may come with its "#" or the code for it.
  tag: (name) => go("hashtag", { tagName: name.replace("%23", "").replace("#", ""), seenIn }),
  m: (musicId) => go("sound", { musicId, seenIn }),
  async topic(name) {
    showTab("explore");
    linkedTopic.set(name);
  },
  async invite() {
    await ensureSignedIn();
  },
  async inviteCode(code) {
    box().put(inviteCode, code);
    if (!session().hasToken) await enterTab("profile");
    if (!session().hasToken) return;
    const { inviteDialog } = await import("../sign-in/invite-dialog");
    inviteDialog();
  },
};

/** Opens what the path of a link names, if that is something in the app. Gives the screen that was opened. */
export async function openLink(path: string): Promise<Opened<void> | undefined> {
  const link = readLink(path);
  return (link && (await kinds[link.kind](link.target))) ?? undefined;
}
