import { muteAfterAbsence } from "~/core/sound";
import { sendAnalyticsUserStatus } from "~/data/analytics";
import { startBandWidthTimer } from "~/data/bandwidth";
import { getBaseDomainFromServer } from "~/data/base-domain";
import { startLongPolling, stopLongPolling } from "~/data/events/long-polling";
import { signedOut } from "~/data/http/status";
import { receivePush, takeOverPushes } from "~/data/notifications";
import { signedIn } from "~/data/session";
import { openFromNotification } from "~/features/home/start-home";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { analytics } from "~/platform/reports";
import { startServiceWorker, type WorkerMessage } from "~/platform/service-worker";
import { closeAll, selectTab } from "~/ui/navigation";
import { showToastNotification } from "./push-messages";

function hear(message: WorkerMessage): void {
  if ("tapped" in message) {
    if (message.tapped !== "GLOBAL_MESSAGE") void openFromNotification();
    return;
  }
  const push = receivePush(message.push);
  if (push) void showToastNotification(push);
}

/** What the first frame doesn't need: it starts once that stands. */
export function startBehindFirstFrame(): void {
  signedOut.listen(() => {
    closeAll();
    selectTab("explore");
  });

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

  signedIn.listen(startLongPolling);
  startLongPolling();

  void takeOverPushes();
  void startServiceWorker(hear);
  void getBaseDomainFromServer();
  startBandWidthTimer();
  analytics.logEvent("open_app", null);
  sendAnalyticsUserStatus();
}
