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
  /** The two buttons show only together. They close nothing by themselves. */
  cancel?: Action;
  confirm?: Action;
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
        {cancel && confirm && (
          <div className={styles.choices}>
            <CornerButton filled answersEnter onClick={confirm.onClick}>
              {confirm.label}
            </CornerButton>
            <CornerButton onClick={cancel.onClick}>{cancel.label}</CornerButton>
          </div>
        )}
      </div>
    ),
    { dismissible, label: title },
  );
}
