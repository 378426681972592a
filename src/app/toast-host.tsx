import { type CSSProperties, useEffect, useState } from "react";
import { type Toast, toasts } from "~/core/toast";
import { isPersian } from "~/core/translations";
import styles from "./toast-host.module.css";

let lastKey = 0;

/** Shows each toast for its time, a new one below the last two; touches go through. */
export function ToastHost() {
  const [shown, setShown] = useState<(Toast & { key: number })[]>([]);

  useEffect(
    () =>
      toasts.listen((toast) => {
        if (!toast) return;
        const key = ++lastKey;
        setShown((others) => [
          ...others.filter(({ message }) => message !== toast.message).slice(-2),
          { ...toast, key },
        ]);
        setTimeout(
          () => setShown((others) => others.filter((other) => other.key !== key)),
          toast.seconds * 1000,
        );
      }),
    [],
  );

  return (
    <div className={styles.host} role="status" dir={isPersian() ? "rtl" : "ltr"}>
      {shown.map(({ key, seconds, message }) => (
        <p key={key} data-toast style={{ "--shown": `${seconds}s` } as CSSProperties}>
          {message}
        </p>
      ))}
    </div>
  );
}
