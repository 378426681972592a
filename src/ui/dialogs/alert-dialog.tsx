import type { ReactNode } from "react";
import { isPersian } from "~/core/translations";
import { type Opened, open } from "../navigation";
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
  const actions = cancel && confirm ? [cancel, confirm] : [];
  if (isPersian()) actions.reverse();
  return open<Result>(
    "dialog",
    (opened) => (
      <div className={`${styles.card} ${styles.alert}`}>
        {title && <h2 className={styles.title}>{title}</h2>}
        {content(opened)}
        {actions.length > 0 && (
          <div className={styles.actions} data-persian={isPersian() || undefined}>
            {actions.map(({ label, onClick }) => (
              <button key={label} type="button" className={styles.action} onClick={onClick}>
                {label}
              </button>
            ))}
          </div>
        )}
      </div>
    ),
    { dismissible, label: title },
  );
}
