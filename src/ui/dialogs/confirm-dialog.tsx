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
  /** The act itself, such as "Delete". */
  accept: string;
  decline?: string;
  /** What is to happen on acceptance. The dialog stays until it has; there is nothing to tap meanwhile. */
  act?: () => Promise<unknown>;
  /** Closes the dialog: there is nothing to ask any more. */
  until?: AbortSignal;
}

/** Asks which of two ways to go. Nothing comes back where the user takes neither. */
export function choose(question: Question): Promise<boolean | undefined> {
  const asked = open<boolean>("dialog", ({ close }) => <ConfirmDialog {...question} close={close} />, {
    label: question.question,
  });
  question.until?.addEventListener("abort", () => asked.close());
  return asked.closed;
}

/** Asks before something is done. False where the user declines or leaves. */
export const confirm = async (question: Question): Promise<boolean> => (await choose(question)) ?? false;

function ConfirmDialog(props: Question & { close: (accepted: boolean) => void }) {
  const { question, detail, icon, accept, decline = text("Cancel"), act, close } = props;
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
