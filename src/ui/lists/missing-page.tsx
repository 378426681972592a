import type { Failure } from "~/core/outcome";
import { failureText } from "~/core/toast";
import { PillButton } from "../buttons/action-buttons";
import { text } from "../texts";
import styles from "./lists.module.css";

interface MissingPageProps {
  failure: Failure;
  onRetry: () => void;
}

/** Says why a further page of a list didn't come. It is asked for again when the reader wants it. */
export const MissingPage = ({ failure, onRetry }: MissingPageProps) => (
  <div className={styles.missing}>
    <p role="status">{failureText(failure)}</p>
    <PillButton onClick={onRetry}>{text("Load more")}</PillButton>
  </div>
);
