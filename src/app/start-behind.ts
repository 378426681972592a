import { muteAfterAbsence } from "~/core/sound";
import { sendAnalyticsUserStatus } from "~/data/analytics";
import { startBandWidthTimer } from "~/data/bandwidth";
import { getBaseDomainFromServer } from "~/data/base-domain";
import { startLongPolling, stopLongPolling } from "~/data/events/long-polling";
import { signedOut } from "~/data/http/status";
import { receivePush, takeOverPushes } from "~/data/notifications";
import { sendPushToken } from "~/data/push-token";
import { session, signedIn } from "~/data/session";
import { openFromLink, openFromNotification } from "~/features/home/start-home";
import { onLaunch } from "~/platform/launches";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { analytics, crashReports } from "~/platform/reports";
import { startServiceWorker, type WorkerMessage } from "~/platform/service-worker";
import { offerPushes } from "./offer-pushes";
import { showToastNotification } from "./push-messages";
import { linkPathOf } from "./start-address";

function hear(message: WorkerMessage): void {
  if ("tapped" in message) return void openFromNotification(message.tapped);
  const push = receivePush(message.push);
  if (push) void showToastNotification(push);
}

/** What runs for whoever is signed in. */
function serveAccount(): void {
  crashReports.setUserIdentifier(session().userName);
  startLongPolling();
}

/** What the first frame doesn't need: it starts once that stands. */
export function startBehindFirstFrame(): void {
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

  // What happens to the account is no longer the guest's business.
  signedOut.listen(stopLongPolling);
  signedIn.listen(() => {
    serveAccount();
    void sendPushToken();
    void offerPushes();
  });
  serveAccount();

  void takeOverPushes();
  onLaunch((address) => {
    const linkPath = linkPathOf(address);
    if (linkPath) void openFromLink(linkPath);
  });
  void startServiceWorker(hear).then(sendPushToken);
  void getBaseDomainFromServer();
  startBandWidthTimer();
  analytics.logEvent("open_app", null);
  sendAnalyticsUserStatus();
}
