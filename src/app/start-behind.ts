import { otherBuild } from "~/core/missing-code";
import { muteAfterAbsence } from "~/core/volume";
import { wait } from "~/core/wait";
import { settleActs } from "~/data/account/acts";
import { conversations } from "~/data/chat/conversations";
import { refreshClientMetadata } from "~/data/client/app-metadata";
import { startBandWidthTimer } from "~/data/client/bandwidth";
import { getBaseDomainFromServer } from "~/data/client/base-domain";
import { startLongPolling, stopLongPolling } from "~/data/events/long-polling";
import { signedOut } from "~/data/http/request";
import { receivePush, takeOverPushes } from "~/data/notifications/notifications";
import { sendPushToken } from "~/data/notifications/push-token";
import { kept } from "~/data/outbox/kept";
import { sendAnalyticsUserStatus } from "~/data/reports/analytics";
import { session, signedIn } from "~/data/session/session";
import { keptDrafts } from "~/data/uploads/kept-draft";
import {
  followLink,
  type HomeStart,
  openFromLink,
  openFromNotification,
  startHome,
} from "~/features/home/start-home";
import { showsIntroduction } from "~/features/introduction/new-user";
import { keepCampaignCode } from "~/features/links/campaign-code";
import { checkNewVersion, offerOtherBuild } from "~/features/update/check-new-version";
import { onReconnected } from "~/platform/device";
import { onLaunch } from "~/platform/launches";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { analytics, crashReports } from "~/platform/reports";
import { startServiceWorker, type WorkerMessage } from "~/platform/service-worker";
import { closeAppDialog } from "~/ui/dialogs/close-app-dialog";
import { lastBack } from "~/ui/navigation/navigation";
import { loadAhead } from "~/ui/navigation/screens";
import { offerPushes } from "./offer-pushes";
import { showToastNotification } from "./push-messages";
import { linkPathOf } from "./start-address";

function hear(message: WorkerMessage): void {
  const { account } = message;
  if ("tapped" in message) return void openFromNotification(message.tapped, account);
  const push = receivePush(message.push, account);
  if (push) void showToastNotification(push, account);
}

/** Leads the user to what they opened the app for, once a new one has been introduced to it. */
function openWhatWasAsked(start: HomeStart): void {
  lastBack.ask = () => void closeAppDialog();
  const stop = showsIntroduction.listen((isShown) => {
    if (isShown) return;
    stop();
    startHome(start);
    setTimeout(checkNewVersion, 1000);
  });
  showsIntroduction.notify();
  onLaunch((address, isWithin) => {
    const linkPath = linkPathOf(address);
    if (linkPath) void (isWithin ? followLink : openFromLink)(linkPath);
  });
}

/** What was on its way when the app was closed goes on. Its code loads only then. */
async function resumeSending(): Promise<void> {
  if (!session().hasToken || !(await kept.isThere())) return;
  const { outbox } = await import("~/data/outbox/outbox");
  const { sentKinds } = await import("./sent-kinds");
  await outbox.resume(sentKinds);
}

/** Whoever has chats is likely to look at them, and finds their list ready. The feed goes first. */
async function startChats(): Promise<void> {
  await conversations().start();
  await wait(1);
  conversations().previewFirst();
  // Names and words in Persian letters have a font of their own, which English readers may not have needed yet.
  const hasChats = conversations().rows.value.length > 0;
  if (hasChats) await document.fonts.load('1em "Vazirmatn Variable"', "ا").catch(() => {});
  await loadAhead("chat");
}

/** What runs for whoever is signed in: events, and agreement on acts whose answer was lost. */
function serveAccount(): void {
  const serve = () => {
    crashReports.setUserIdentifier(session().userName);
    startLongPolling();
    void settleActs();
    void resumeSending();
    if (session().hasToken) void startChats();
  };
  signedIn.listen(() => {
    serve();
    void sendPushToken();
    void offerPushes();
  });
  // What happens to the account is no longer the guest's business.
  signedOut.listen(stopLongPolling);
  onReconnected(() => void settleActs());
  serve();
}

/** A finger needs no help with them. */
async function serveMouse(): Promise<void> {
  if (!matchMedia("(any-hover: hover)").matches) return;
  const { moveRowsByMouse } = await import("~/ui/lists/move-rows-by-mouse");
  moveRowsByMouse();
}

/** While the app is away nothing runs that nobody sees. */
function restWhileAway(): void {
  let pausedAt = 0;
  onPaused(() => {
    pausedAt = Date.now();
    stopLongPolling();
  });
  onResumed(() => {
    muteAfterAbsence(pausedAt);
    startLongPolling();
    void takeOverPushes();
  });
}

/** What the first frame doesn't need: it starts once that stands. */
export function startBehindFirstFrame(start: HomeStart): void {
  openWhatWasAsked(start);
  serveAccount();
  restWhileAway();
  otherBuild.offer = offerOtherBuild;
  // Comes where an `import` fails, also one that nobody tells the user of.
  addEventListener("vite:preloadError", () => void otherBuild.offer());
  serveMouse().catch(reportError);
  keptDrafts.settle().catch(reportError);

  void takeOverPushes();
  void startServiceWorker(hear).then(sendPushToken);
  void refreshClientMetadata();
  void getBaseDomainFromServer();
  void keepCampaignCode();
  startBandWidthTimer();
  analytics.logEvent("open_app", null);
  sendAnalyticsUserStatus();
}
