import type { ReactNode } from "react";
import styles from "./swipeable-row.module.css";

/** What most swiped rows show of an action: its icon on a red disc. */
export const ActionDisc = ({ children }: { children: ReactNode }) => (
  <span className={styles.disc}>{children}</span>
);
