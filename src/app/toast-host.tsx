import { useEffect, useState } from "react";
import { type Toast, toasts } from "~/core/toast";
import styles from "./toast-host.module.css";

let lastKey = 0;

/** Shows every toast for its time; a new one doesn't push the last one away, and touches go through. */
export function ToastHost() {
  const [shown, setShown] = useState<(Toast & { key: number })[]>([]);

  useEffect(
    () =>
      toasts.listen((toast) => {
        if (!toast) return;
        const key = ++lastKey;
        setShown((others) => [...others, { ...toast, key }]);
        setTimeout(
          () => setShown((others) => others.filter((other) => other.key !== key)),
          toast.seconds * 1000,
        );
      }),
    [],
  );

  return (
    <div className={styles.host} role="status">
      {shown.map((toast) => (
        <p
          key={toast.key}
          className={styles.toast}
          data-place={toast.place}
          style={{ background: toast.background }}
        >
          {toast.message}
        </p>
      ))}
    </div>
  );
}
