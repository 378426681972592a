import { useState } from "react";
import { relativeTime } from "~/core/relative-time";
import { showFailure, showToast } from "~/core/toast";
import { localNumber } from "~/core/translations";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { score } from "~/data/score/score-requests";
import { showAlertDialog } from "~/ui/dialogs/alert-dialog";
import { useNotifier, useOwn } from "~/ui/hooks/use-notifier";
import { FailureNotice } from "~/ui/loading/notice";
import { Spinner } from "~/ui/loading/spinner";
import { useBack } from "~/ui/navigation/navigation";
import { Confetti } from "./confetti";
import { LuckyWheel } from "./lucky-wheel";
import { text } from "./texts";
import { Wheel } from "./wheel";
import styles from "./wheel.module.css";

const wonText = (points: number) =>
  text("You won {points} points!", { points: localNumber(Math.round(points)) });

/** Lets the user turn the wheel. Gives the points that this has brought. */
export async function openWheel(): Promise<number> {
  sendAnalyticsEvent("ScoreScreen", "DailyWheelButtonClick");
  const wheel = new LuckyWheel();
  let isTold = false;
  const dialog = showAlertDialog(
    ({ close }) => (
      <WheelPanel
        wheel={wheel}
        onTold={() => {
          isTold = true;
        }}
        onBack={close}
      />
    ),
    {
      title: text("Daily wheel"),
      cancel: { label: text("Close"), onClick: () => dialog.close() },
      dismissible: false,
    },
  );
  await dialog.closed;
  // Nobody reads what comes in while it closes.
  const isKnown = isTold;
  const points = await wheel.won();
  if (points > 0 && !isKnown) showToast(wonText(points));
  return points;
}

interface WheelPanelProps {
  wheel: LuckyWheel;
  /** The user sees what they have won. */
  onTold: () => void;
  onBack: () => void;
}

function WheelPanel({ wheel, onTold, onBack }: WheelPanelProps) {
  useOwn(() => wheel);
  // A tap beside the dialog doesn't close it, but Back does.
  useBack(() => {
    onBack();
    return true;
  });
  const { value, failure } = useNotifier(wheel.loading.state);
  const { isAsking, stop } = useNotifier(wheel.state);
  const [hasStopped, setStopped] = useState(false);
  const rests = score.wheelRestsUntil() > Date.now();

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
    onTold();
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
          <b>{hasWon ? wonText(stop.points) : text("No points today. Try again tomorrow.")}</b>
        ) : stop ? null : rests ? (
          text("You can turn the wheel again {when}.", { when: relativeTime(score.wheelRestsUntil()) })
        ) : (
          text("Turn the wheel once a day to win points.")
        )}
      </p>
      {hasWon && <Confetti />}
    </div>
  );
}
