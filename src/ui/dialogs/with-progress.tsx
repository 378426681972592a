import type { Notifier } from "~/core/notifier";
import { isPersian, localDigits } from "~/core/translations";
import { CornerButton } from "../buttons/action-buttons";
import { useNotifier } from "../hooks/use-notifier";
import { PercentRing } from "../loading/percent-ring";
import { Spinner } from "../loading/spinner";
import { open, useBack } from "../navigation/navigation";
import { text } from "../texts";
import styles from "./dialogs.module.css";

interface Progress {
  /** From 0 to 100. Without it a spinner shows. */
  percent?: Notifier<number>;
  /** What is being done. */
  message?: string;
  /** Ends this work and no other. */
  cancel: () => void;
}

const messageOf = ({ percent, message }: Progress): string =>
  message ?? (percent ? text("In progress…") : text("Please wait…"));

/** Shows how far a long work is, until it has ended, well or badly, or the user cancels it. */
export async function withProgress<Result>(work: Promise<Result>, progress: Progress): Promise<Result> {
  const dialog = open("dialog", ({ close }) => <ProgressDialog {...progress} close={close} />, {
    dismissible: false,
    label: messageOf(progress),
  });
  try {
    return await work;
  } finally {
    dialog.close();
  }
}

function ProgressDialog({ close, ...progress }: Progress & { close: () => void }) {
  const { percent, cancel } = progress;
  const stop = () => {
    close();
    cancel();
    return true;
  };
  useBack(stop);
  return (
    <div className={`${styles.card} ${styles.progress}`} dir={isPersian() ? "rtl" : "ltr"}>
      {percent ? <Percent percent={percent} /> : <Spinner />}
      <span>{messageOf(progress)}</span>
      <CornerButton onClick={stop}>{text("Cancel")}</CornerButton>
    </div>
  );
}

function Percent({ percent }: { percent: Notifier<number> }) {
  const whole = Math.floor(useNotifier(percent));
  return (
    <PercentRing value={whole / 100} size={160} lineWidth={8}>
      <span className={styles.percent}>{localDigits(`% ${whole}`)}</span>
    </PercentRing>
  );
}
