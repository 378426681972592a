import type { ReactNode } from "react";
import styles from "./frame.module.css";

/** A screen from top to bottom that keeps clear of the phone's bars and cut-outs; these show in `color`. */
export const SafeArea = ({ color = "#000", children }: { color?: string; children: ReactNode }) => (
  <div className={styles.safeArea} style={{ background: color }}>
    <div className={styles.safeScreen}>{children}</div>
  </div>
);
