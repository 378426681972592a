import type { ReactNode } from "react";
import styles from "./tooltip.module.css";

/** A white bubble that points at what stands below it. */
export const Tooltip = ({ children }: { children: ReactNode }) => (
  <div className={styles.tooltip} role="tooltip">
    {children}
  </div>
);
