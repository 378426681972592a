import type { ReactNode } from "react";
import styles from "./told.module.css";

/** Says what has changed to those who hear the app. */
export const Told = ({ children }: { children: ReactNode }) => (
  <div role="status" className={styles.told}>
    {children}
  </div>
);
