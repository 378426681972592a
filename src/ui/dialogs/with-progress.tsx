import { useEffect, useState } from "react";
import { Notifier } from "~/core/notifier";
import { isPersian, localPercent } from "~/core/translations";
import type { JobOptions } from "~/media/run-in-worker";
import { CornerButton } from "../buttons/action-buttons";
import { useNotifier } from "../hooks/use-notifier";
import { PercentRing } from "../loading/percent-ring";
import { Spinner } from "../loading/spinner";
import { open, useBack } from "../navigation/navigation";
import { text } from "../texts";
import styles from "./dialogs.module.css";

/** Work that ends sooner has nothing to tell. */
const patienceMs = 700;

/**
 * Shows how far a long work is, until it has ended, well or badly: `withProgress((options) => compose(layers, options))`.
 * Nothing comes back where the user cancels it.
 */
export async function withProgress<Result>(
  work: (options: Required<JobOptions>) => Promise<Result>,
  message: string = text("In progress…"),
): Promise<Result | undefined> {
  const share = new Notifier(0);
  const cancelling = new AbortController();
  const { signal } = cancelling;
  const dialog = open(
    "dialog",
    ({ close }) => {
      const cancel = () => {
        close();
        cancelling.abort();
      };
      return <ProgressDialog share={share} message={message} onCancel={cancel} />;
    },
    { dismissible: false, label: message },
  );
  try {
    const result = await work({ signal, onProgress: (done) => share.set(done) });
    return signal.aborted ? undefined : result;
  } catch (error) {
    if (!signal.aborted) throw error;
  } finally {
    dialog.close();
  }
}

interface ProgressDialogProps {
  /** From 0 to 1. */
  share: Notifier<number>;
  /** What is being done. */
  message: string;
  onCancel: () => void;
}

function ProgressDialog({ share, message, onCancel }: ProgressDialogProps) {
  const done = useNotifier(share);
  useBack(() => {
    onCancel();
    return true;
  });
  const [isLong, setLong] = useState(false);
  useEffect(() => {
    const waiting = setTimeout(() => setLong(true), patienceMs);
    return () => clearTimeout(waiting);
  }, []);
  if (!isLong) return <Spinner />;
  return (
    <div className={`${styles.card} ${styles.progress}`} dir={isPersian() ? "rtl" : "ltr"}>
      <PercentRing value={done} size={160} lineWidth={8}>
        <span className={styles.percent}>{localPercent(done)}</span>
      </PercentRing>
      <span>{message}</span>
      <CornerButton onClick={onCancel}>{text("Cancel")}</CornerButton>
    </div>
  );
}
