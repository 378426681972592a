import { muteAfterAbsence } from "~/core/sound";
import { sendAnalyticsUserStatus } from "~/data/analytics";
import { signedOut } from "~/data/http/status";
import { receivePush, takeOverPushes } from "~/data/notifications";
import { onPaused, onResumed } from "~/platform/life-cycle";
import { analytics } from "~/platform/reports";
import { startServiceWorker, type WorkerMessage } from "~/platform/service-worker";
import { closeAll, selectTab } from "~/ui/navigation";
import { showToastNotification } from "./push-messages";

function hear(message: WorkerMessage): void {
  if (!("push" in message)) return;
  const push = receivePush(message.push);
  if (push) void showToastNotification(push);
}

/** What the first frame doesn't need: it starts once that stands. */
export function startBehindFirstFrame(): void {
  signedOut.listen(() => {
    closeAll();
    selectTab(1);
  });

  let pausedAt = 0;
  onPaused(() => {
    pausedAt = Date.now();
  });
  onResumed(() => {
    muteAfterAbsence(pausedAt);
    void takeOverPushes();
  });

  void takeOverPushes();
  void startServiceWorker(hear);
  analytics.logEvent("open_app", null);
  sendAnalyticsUserStatus();
}
