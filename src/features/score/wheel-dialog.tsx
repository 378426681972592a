import { useState } from "react";
import { relativeTime } from "~/core/relative-time";
import { showFailure, showToast } from "~/core/toast";
import { localNumber } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { FailureNotice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { Confetti } from "./confetti";
import { LuckyWheel } from "./lucky-wheel";
import { text } from "./texts";
import { Wheel } from "./wheel";
import styles from "./wheel.module.css";

/** Lets the user turn the wheel. True where that has brought points. */
export async function openWheel(): Promise<boolean> {
  sendAnalyticsEvent("ScoreScreen", "DailyWheelButtonClick");
  let hasWon = false;
  const dialog = showAlertDialog(
    () => (
      <WheelPanel
        onWon={() => {
          hasWon = true;
        }}
      />
    ),
    { title: text("Daily wheel"), cancel: { label: text("Close"), onClick: () => dialog.close() } },
  );
  await dialog.closed;
  return hasWon;
}

function WheelPanel({ onWon }: { onWon: () => void }) {
  const wheel = useOwn(() => new LuckyWheel());
  const { value, failure } = useNotifier(wheel.loading.state);
  const { isAsking, stop } = useNotifier(wheel.state);
  const [hasStopped, setStopped] = useState(false);
  const rests = wheel.restsUntil > Date.now();

  if (failure) {
    return (
      <div className={styles.panel}>
        <FailureNotice failure={failure} onRetry={() => void wheel.loading.refresh()} />
      </div>
    );
  }
  const items = value?.wheelData?.items ?? [];
  if (!value || items.length === 0 || (value.wheelData!.status !== "AVAILABLE" && !rests && !stop)) {
    return (
      <div className={styles.panel}>{value ? text("The wheel isn’t available right now.") : <Spinner />}</div>
    );
  }

  const turn = async () => {
    if (rests) return;
    const outcome = await wheel.turn();
    if (outcome.ok) return;
    if (outcome.status === 409) showToast(text("The wheel can be turned once a day."));
    else showFailure(outcome);
  };
  const hasWon = hasStopped && stop !== null && stop.points > 0;
  const arrive = () => {
    setStopped(true);
    if (stop!.points > 0) onWon();
  };
  return (
    <div className={styles.panel}>
      <Wheel
        items={items}
        sector={stop?.sector ?? null}
        shines={hasWon}
        onStopped={arrive}
        onFlung={() => void turn()}
      >
        <button
          type="button"
          className={styles.hub}
          aria-busy={isAsking}
          data-rests={(rests && !stop) || undefined}
          disabled={rests || stop !== null}
          onClick={() => void turn()}
        >
          {isAsking ? text("Checking…") : text("Go")}
        </button>
      </Wheel>
      <p role="status">
        {hasStopped ? (
          <b>
            {hasWon
              ? text("You won {points} points!", { points: localNumber(Math.round(stop.points)) })
              : text("No points today. Try again tomorrow.")}
          </b>
        ) : stop ? null : rests ? (
          text("You can turn the wheel again {when}.", { when: relativeTime(wheel.restsUntil) })
        ) : (
          text("Turn the wheel once a day to win points.")
        )}
      </p>
      {hasWon && <Confetti />}
    </div>
  );
}
