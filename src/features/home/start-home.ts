import { hideTemporaryFab, resetShowFabTimer } from "~/core/floating-button";
import { showTopToast } from "~/core/toast";
import { inviteCodeRepository } from "~/data/api/invite-code-repository";
import { getAppOpenMetadata } from "~/data/app-metadata";
import { chosenCulture } from "~/data/culture";
import { directChats } from "~/data/direct-chats";
import { postMade } from "~/data/made-posts";
import type { ContentMetadata } from "~/data/models/post";
import { clearNotifications } from "~/data/notifications";
import { box, session } from "~/data/session";
import { inviteCode, isFirstOpening } from "~/data/store/account-values";
import { closeAppDialog } from "~/ui/dialogs/close-app-dialog";
import {
  closeScreensOfTab,
  closeSheets,
  lastBack,
  navigation,
  type Opened,
  selectTab,
} from "~/ui/navigation";
import { openActivity } from "../activity/open-activity";
import { openLink } from "../links/open-link";
import { checkNewVersion } from "../update/check-new-version";
import { enterTab } from "./enter-tab";
import { openShared } from "./open-shared";

/** What opened the app. */
export interface HomeStart {
  /** The path of a link; empty without one. */
  linkPath: string;
  /** What a tapped notification was about; null where it was none. */
  notification: string | null;
  /** Whether another app has handed something over. */
  hasShared: boolean;
}

/** The action button stays away from the chats, and full while the user touches the screen. */
function guideFloatingButton(): void {
  let { tab } = navigation.value;
  let show = resetShowFabTimer;
  navigation.listen((now) => {
    if (now.tab === tab) return;
    tab = now.tab;
    show();
    show = tab === "chat" ? hideTemporaryFab() : resetShowFabTimer;
  });

  let lastTouch = 0;
  const wake = ({ buttons, timeStamp }: PointerEvent) => {
    if (buttons === 0 || timeStamp - lastTouch <= 1000) return;
    lastTouch = timeStamp;
    resetShowFabTimer();
  };
  document.addEventListener("pointerdown", wake, { capture: true, passive: true });
  document.addEventListener("pointermove", wake, { capture: true, passive: true });
  resetShowFabTimer();
}

/** The screen that the latest link has opened; it closes onto the feed. */
let linked: Opened<void> | undefined;

/** Explore itself, without the screens that lay over it. */
function showExplore(): void {
  linked = undefined;
  closeScreensOfTab("explore");
  selectTab("explore");
}

/** Whoever repeats a post is led to the feed, where it now stands. */
function showRepost(post: ContentMetadata | null): void {
  if (!post?.staticMetadata?.repost) return;
  if (navigation.value.tab === "feed") showTopToast("Reposting was done successfully");
  selectTab("feed");
}

function followChatTab(): void {
  navigation.listen(({ tab }) => {
    const isShown = tab === "chat";
    if (isShown !== directChats.isChatTabShown) directChats.setChatTabShown(isShown);
  });
}

/** Asks once on each device, whatever comes of it. */
async function fetchInviteCode(): Promise<void> {
  if (!box().get(isFirstOpening)) return;
  box().put(isFirstOpening, false);
  const code = await inviteCodeRepository.getInviteCode();
  // That of a link, which may have opened the app, counts more.
  if (code && !box().get(inviteCode)) box().put(inviteCode, code);
}

/** Shows what a tapped notification told of. A message to all stands in no list: there is nothing more to see. */
export async function openFromNotification(about: string): Promise<void> {
  const isInActivities = about !== "GLOBAL_MESSAGE";
  closeSheets();
  if (isInActivities) closeScreensOfTab("profile");
  else await clearNotifications();
  await enterTab(isInActivities ? "profile" : "feed");
  if (isInActivities && session().hasToken) await openActivity();
}

/** A later link takes the place of the one before. */
export async function openFromLink(path: string): Promise<void> {
  closeSheets();
  showExplore();
  const screen = await openLink(path);
  linked = screen;
  await screen?.closed;
  if (screen && screen === linked && session().hasToken) selectTab("feed");
}

function goWhereAsked({ linkPath, notification, hasShared }: HomeStart): Promise<void> {
  if (hasShared) return openShared();
  if (notification !== null) return openFromNotification(notification);
  return linkPath ? openFromLink(linkPath) : enterTab("feed");
}

let hasStarted = false;

/** What begins when the tabs are first on show, behind their first frame. */
export function startHome(start: HomeStart): void {
  if (hasStarted) return;
  hasStarted = true;
  lastBack.ask = () => void closeAppDialog();
  guideFloatingButton();
  followChatTab();
  chosenCulture.listen(showExplore);
  postMade.listen(showRepost);
  void goWhereAsked(start);
  void getAppOpenMetadata();
  void fetchInviteCode();
  setTimeout(checkNewVersion, 1000);
}
