import { type ReactNode, useState } from "react";
import { CornerButton } from "../buttons/action-buttons";
import { text } from "../first-texts";
import { open, useBack } from "../navigation/navigation";
import styles from "./dialogs.module.css";

interface Question {
  question: string;
  /** What the user should know before answering. */
  detail?: string;
  /** Stands above the question. */
  icon?: ReactNode;
  accept?: string;
  decline?: string;
  /** What is to happen on acceptance. The dialog stays until it has; there is nothing to tap meanwhile. */
  act?: () => Promise<unknown>;
}

/** Asks before something is done. False where the user declines or leaves. */
export async function confirm(question: Question): Promise<boolean> {
  const asked = open<boolean>("dialog", ({ close }) => <ConfirmDialog {...question} close={close} />, {
    label: question.question,
  });
  return (await asked.closed) ?? false;
}

function ConfirmDialog(props: Question & { close: (accepted: boolean) => void }) {
  const { question, detail, icon, accept = text("OK"), decline = text("Cancel"), act, close } = props;
  const [busy, setBusy] = useState(false);
  useBack(() => busy);
  const agree = async () => {
    setBusy(true);
    try {
      await act?.();
    } finally {
      close(true);
    }
  };
  return (
    <div className={`${styles.card} ${styles.question}`}>
      {icon}
      <h2>{question}</h2>
      {detail && <p>{detail}</p>}
      <div className={styles.choices} inert={busy}>
        <CornerButton filled answersEnter busy={busy} onClick={agree}>
          {accept}
        </CornerButton>
        <CornerButton onClick={() => close(false)}>{decline}</CornerButton>
      </div>
    </div>
  );
}
