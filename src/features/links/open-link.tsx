import { ApiUrl } from "~/core/api-url";
import { urlTopic } from "~/core/app-notifiers";
import { text } from "~/core/translations";
import { box, session } from "~/data/session";
import { inviteCode } from "~/data/store/account-values";
import { openOutside } from "~/platform/open-outside";
import { ComingSoon } from "~/ui/coming-soon";
import { openHashtag, openPosts, openProfile } from "~/ui/destinations";
import { type Opened, openScreen, selectTab } from "~/ui/navigation";
import { ensureSignedIn } from "~/ui/sign-in-gate";
import { openActivity } from "../activity/open-activity";
import { enterTab } from "../home/enter-tab";

const origin = { envType: "URL" } as const;

/** What each kind of link opens, given its target. */
const kinds: Record<string, (target: string) => Promise<Opened<void> | undefined | void>> = {
  p: (postId) => openPosts(ApiUrl.getMetadata(postId), origin),
  u: (pageId) => openProfile({ pageId }, origin),
  a: () => openActivity(),
  tag: (tag) => openHashtag({ tagName: `#${cleanTag(tag)}` }, origin),
  m: async () => openScreen(<ComingSoon title={text("Music")} />),
  async topic(name) {
    selectTab("explore");
    urlTopic.set(name);
  },
  async inviteCode(code) {
    box().put(inviteCode, code);
    if (!session().hasToken) return enterTab("profile");
    const { inviteDialog } = await import("../sign-in/invite-dialog");
    return inviteDialog();
  },
  async invite() {
    await ensureSignedIn();
  },
};

interface Link {
  kind: string;
  target: string;
}

/** Reads "/p/123" as a post 123. A path without both parts, or one that can't be decoded, names nothing. */
export function readLink(path: string): Link | null {
  try {
    const [, kind, target] = path.split("/").map(decodeURIComponent);
    return kind && target !== undefined ? { kind, target } : null;
  } catch {
    return null;
  }
}

/** A hashtag's name may come with its "#" or the code for it. */
export const cleanTag = (target: string): string => target.replace("%23", "").replace("#", "");

const withHost = (link: string): string =>
  /^https?:/i.test(link) ? link : `https://${link.includes("www") ? "" : "www."}${link}`;

/**
 * Opens what the path of a link names. `wholeLink`, where it is given, goes to the browser when that is nothing in the
 * app. Gives the screen that was opened.
 */
export async function openLink(path: string, wholeLink?: string): Promise<Opened<void> | undefined> {
  const link = readLink(path);
  const open = link && Object.hasOwn(kinds, link.kind) && kinds[link.kind];
  if (open) return (await open(link.target)) ?? undefined;
  if (wholeLink) openOutside(withHost(wholeLink));
}
