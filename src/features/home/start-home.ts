import { opensScreen, readLink } from "~/core/page-paths";
import { showToast } from "~/core/toast";
import { clearNotifications } from "~/data/notifications/notifications";
import { chosenCulture } from "~/data/posts/explore-wish";
import { postMade } from "~/data/posts/made-posts";
import type { Post } from "~/data/posts/post";
import { listAccounts } from "~/data/session/accounts";
import { box, session, switchAccount } from "~/data/session/session";
import { enterTab } from "~/ui/navigation/enter-tab";
import {
  closeScreensOfTab,
  closeSheets,
  isAtWork,
  navigation,
  type Opened,
  selectTab,
  showTab,
} from "~/ui/navigation/navigation";
import { go } from "~/ui/navigation/screens";
import { openLink } from "../links/open-link";
import { exploreIsCovered } from "./covered-explore";
import { openShared } from "./open-shared";
import { text } from "./texts";

/** What opened the app. */
export interface HomeStart {
  /** The path of a link; empty without one. */
  linkPath: string;
  /** What a tapped notification was about; null where it was none. */
  notification: string | null;
  /** Whose notification it was, by the name of the account's box; empty for the active account's. */
  account: string;
  /** Whether another app has handed something over. */
  hasShared: boolean;
  /** Whether the server has just ended the account's session. */
  wasLoggedOut: boolean;
}

/** Leads the user to what they opened the app for, and later to where what they have just done shows. */
export function startHome({ linkPath, notification, account, hasShared, wasLoggedOut }: HomeStart): void {
  if (wasLoggedOut) showToast(text("You were logged out.\nPlease log in again."), { seconds: 10 });
  chosenCulture.listen(() => {
    forgetLink();
    showTab("explore");
  });
  postMade.listen(showRepost);
  if (hasShared) void openShared();
  else if (notification !== null) void openFromNotification(notification, account);
  else if (linkPath) void openFromLink(linkPath);
  // The user may have gone to another tab meanwhile.
  else void enterTab(navigation.value.tab);
}

/** Shows what a tapped notification told of. A message to all stands in no list: there is nothing more to see. */
export async function openFromNotification(about: string, account: string): Promise<void> {
  const isInActivities = about !== "GLOBAL_MESSAGE";
  const isOfOther =
    isInActivities &&
    account !== box().name &&
    (await listAccounts()).some(({ dbName }) => dbName === account);
  if (isOfOther) {
    // The page starts anew, and finds there what to open.
    history.replaceState(history.state, "", `/?notification=${about}`);
    return switchAccount(account);
  }
  closeSheets();
  if (isInActivities) closeScreensOfTab("profile");
  else await clearNotifications();
  await enterTab(isInActivities ? "profile" : "feed");
  if (isInActivities && session().hasToken) await go("activity", {});
}

/** The screen that the latest link has opened; it closes onto the feed. */
let linked: Opened<void> | undefined;

/** A later link takes the place of the one before. */
export async function openFromLink(path: string): Promise<void> {
  closeSheets();
  exploreIsCovered.set(opensScreen(path));
  linked = undefined;
  closeScreensOfTab("explore");
  selectTab("explore");
  const screen = await openLink(path);
  linked = screen;
  await screen?.closed;
  if (screen !== linked) return;
  if (screen && session().hasToken) selectTab("feed");
  forgetLink();
}

/** What is linked in the app lies over where its reader is. Only a topic takes the place of an earlier link. */
export const followLink = (path: string): Promise<unknown> =>
  readLink(path)?.kind === "topic" ? openFromLink(path) : openLink(path);

function forgetLink(): void {
  linked = undefined;
  exploreIsCovered.set(false);
}

/** Whoever repeats a post is led to the feed, where it now stands first. */
function showRepost(post: Post | null): void {
  if (!post?.staticMetadata?.repost) return;
  if (!isAtWork()) showTab("feed");
  showToast(text("Reposted"));
}
