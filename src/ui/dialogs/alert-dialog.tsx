import type { ReactNode } from "react";
import { isPersian, type TextKey, text } from "~/core/translations";
import { type Opened, open } from "../navigation";
import styles from "./dialogs.module.css";

interface Action {
  label: string;
  onClick: () => void;
}

interface AlertOptions {
  title?: TextKey;
  /** "transparent" leaves the content without a frame. */
  backgroundColor?: string;
  /** The two buttons show only together. They close nothing by themselves. */
  cancelActionButton?: Action;
  confirmActionButton?: Action;
  isBarrierDismissible?: boolean;
}

/** A dialog around any content. */
export function showAlertDialog<Result = void>(
  content: (opened: Opened<Result>) => ReactNode,
  options: AlertOptions = {},
): Opened<Result> {
  const { title, backgroundColor, cancelActionButton, confirmActionButton } = options;
  const { isBarrierDismissible = true } = options;
  const actions = cancelActionButton && confirmActionButton ? [cancelActionButton, confirmActionButton] : [];
  if (isPersian()) actions.reverse();
  const frame = backgroundColor === "transparent" ? styles.frameless : styles.alert;
  return open<Result>(
    "dialog",
    (opened) => (
      <div className={`${styles.card} ${frame}`} style={{ background: backgroundColor }}>
        {title && <h2 className={styles.title}>{text(title)}</h2>}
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
    { dismissible: isBarrierDismissible, label: title && text(title) },
  );
}
