import type { ReactNode } from "react";
import { BouncingDots } from "../loading/bouncing-dots";
import styles from "./buttons.module.css";

interface ActionButtonProps {
  /** Filled is what the app would like to be tapped; outlined is the way back. */
  filled?: boolean;
  /** Shows that the act is under way; taps do nothing until then. */
  busy?: boolean;
  /** Something is missing before this can be done. */
  disabled?: boolean;
  /** Enter is enough as soon as it shows. */
  answersEnter?: boolean;
  onClick: () => void;
  children: ReactNode;
}

function ActionButton({
  size,
  filled = false,
  busy = false,
  disabled = false,
  answersEnter,
  onClick,
  children,
}: ActionButtonProps & { size: string }) {
  return (
    <button
      type="button"
      // biome-ignore lint/a11y/noAutofocus: a dialog asks for its answer.
      autoFocus={answersEnter}
      className={`${styles.action} ${size} ${filled ? styles.filled : ""}`}
      aria-busy={busy}
      aria-disabled={busy || disabled}
      onClick={() => !busy && !disabled && onClick()}
    >
      {busy ? <BouncingDots /> : children}
    </button>
  );
}

/** The small button at the end of a row or bar: follow, accept, next. */
export const PillButton = (props: ActionButtonProps) => <ActionButton size={styles.small!} {...props} />;

/** The wide button of dialogs, sheets and forms. */
export const CornerButton = (props: ActionButtonProps) => <ActionButton size={styles.large!} {...props} />;
