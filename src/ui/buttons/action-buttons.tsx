import type { ReactNode } from "react";
import { BouncingDots } from "../loading/bouncing-dots";
import styles from "./buttons.module.css";

interface ActionButtonProps {
  /** Filled is what the app would like to be tapped; outlined is the way back. */
  filled?: boolean;
  /** Shows that the act is under way; taps do nothing until then. */
  busy?: boolean;
  onClick: () => void;
  children: ReactNode;
}

function ActionButton({
  shape,
  filled = false,
  busy = false,
  onClick,
  children,
}: ActionButtonProps & { shape: string }) {
  return (
    <button
      type="button"
      className={`${shape} ${filled ? styles.filled : ""}`}
      aria-busy={busy}
      aria-disabled={busy}
      onClick={() => !busy && onClick()}
    >
      {busy ? <BouncingDots /> : children}
    </button>
  );
}

/** The small button at the end of a row: follow, block, accept. */
export const PillButton = (props: ActionButtonProps) => <ActionButton shape={styles.pill!} {...props} />;

/** The wide button of dialogs, with two of its corners rounded. */
export const CornerButton = (props: ActionButtonProps) => <ActionButton shape={styles.corner!} {...props} />;
