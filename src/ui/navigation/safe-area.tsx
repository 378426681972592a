import type { ReactNode } from "react";
import styles from "./frame.module.css";

/** A screen from top to bottom that keeps clear of the phone's bars and cut-outs. */
export const SafeArea = ({ children }: { children: ReactNode }) => (
  <div className={styles.safeArea}>
    <div className={styles.safeScreen}>{children}</div>
  </div>
);
