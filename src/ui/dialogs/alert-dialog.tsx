import type { ReactNode } from "react";
import { CornerButton } from "../buttons/action-buttons";
import { type Opened, open } from "../navigation/navigation";
import styles from "./dialogs.module.css";

interface Action {
  label: string;
  onClick: () => void;
}

interface AlertOptions {
  title?: string;
  /** Neither closes anything by itself. */
  confirm?: Action;
  cancel?: Action;
  dismissible?: boolean;
}

/** A dialog around any content. */
export function showAlertDialog<Result = void>(
  content: (opened: Opened<Result>) => ReactNode,
  { title, cancel, confirm, dismissible }: AlertOptions = {},
): Opened<Result> {
  return open<Result>(
    "dialog",
    (opened) => (
      <div className={styles.card}>
        {title && <h2>{title}</h2>}
        {content(opened)}
        {(confirm || cancel) && (
          <div className={styles.choices}>
            {confirm && (
              <CornerButton filled answersEnter onClick={confirm.onClick}>
                {confirm.label}
              </CornerButton>
            )}
            {cancel && <CornerButton onClick={cancel.onClick}>{cancel.label}</CornerButton>}
          </div>
        )}
      </div>
    ),
    { dismissible, label: title },
  );
}
